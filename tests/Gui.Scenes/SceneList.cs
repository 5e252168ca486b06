using System.Linq;

namespace Gloamcraft.Gui.Scenes;

public static class SceneList
{
    public static IReadOnlyList<GuiScene> All { get; } = typeof(GuiScene).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(GuiScene)) && !type.IsAbstract)
        .Select(type => (GuiScene)Activator.CreateInstance(type)!)
        .OrderBy(scene => scene.Name, StringComparer.Ordinal)
        .ToList();
}
