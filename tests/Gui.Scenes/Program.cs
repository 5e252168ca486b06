using System.Linq;
using Gloamcraft.Gui.Scenes;

// GUI scenes to try out:
//   Gui.Scenes                                    lists the scenes
//   Gui.Scenes NAME [WIDTHxHEIGHT]                opens one
//   Gui.Scenes NAME|all --pictures FOLDER [WxH]   runs them automatically and saves pictures
//   Gui.Scenes NAME|all --mouse FOLDER [WxH]      saves pictures of how they look with a mouse
var withMouse = args.ElementAtOrDefault(1) == "--mouse";
var pictures = withMouse || args.ElementAtOrDefault(1) == "--pictures";
var folder = args.ElementAtOrDefault(2) ?? ".";
var size = (args.ElementAtOrDefault(pictures ? 3 : 1) ?? "1422x800").Split('x');
var wanted = args.ElementAtOrDefault(0) ?? "";
var chosen = wanted == "all" && pictures
    ? SceneList.All
    : SceneList.All.Where(scene => scene.Name.Equals(wanted, StringComparison.OrdinalIgnoreCase)).ToList();
if (chosen.Count == 0 || size.Length != 2 || !int.TryParse(size[0], out var width) || !int.TryParse(size[1], out var height))
{
    Console.WriteLine("Scenes: " + string.Join(", ", SceneList.All.Select(scene => scene.Name)));
    return wanted.Length == 0 ? 0 : 2;
}

foreach (var scene in chosen)
{
    if (!pictures)
    {
        scene.Open(width, height);
    }
    else
    {
        Console.WriteLine(scene.Name);
        scene.Play(folder, width, height, !withMouse, withMouse);
    }
}

return 0;
