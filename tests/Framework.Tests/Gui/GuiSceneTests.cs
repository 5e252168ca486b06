using System.IO;
using System.Linq;
using Gloamcraft.Gui.Scenes;

namespace Gloamcraft.Framework.Tests;

/// <summary>
/// Runs every GUI scene automatically, also on a narrower screen. The pictures are saved in the output folder for visual
/// inspection.
/// </summary>
public sealed class GuiSceneTests
{
    public static TheoryData<string, int> Scenes
    {
        get
        {
            var data = new TheoryData<string, int>();
            foreach (var scene in SceneList.All)
            {
                foreach (var width in new[] { 1422, 1280 })
                    data.Add(scene.Name, width);
            }
            return data;
        }
    }

    [DisplayTheory]
    [MemberData(nameof(Scenes))]
    public void Scene_plays_without_errors(string name, int width) =>
        SceneList.All.Single(scene => scene.Name == name)
            .Play(Path.Combine(AppContext.BaseDirectory, "Scenes", width + "x800"), width, 800, acts: width == 1422);
}
