using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Gui.Scenes;
using Gloamcraft.Platform;

// Draws GUI scenes that are built in code, for a look at them: Gui.Scenes [NAME] [FOLDER] [WIDTHxHEIGHT]
var scenes = typeof(GuiScene).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(GuiScene)))
    .Select(type => (GuiScene)Activator.CreateInstance(type)!)
    .OrderBy(scene => scene.Name)
    .ToList();
string wanted = args.ElementAtOrDefault(0) ?? "all";
string folder = args.ElementAtOrDefault(1) ?? ".";
string[] size = (args.ElementAtOrDefault(2) ?? "1422x800").Split('x');
var chosen = wanted == "all" ? scenes : scenes.FindAll(scene => scene.Name.Equals(wanted, StringComparison.OrdinalIgnoreCase));
if (chosen.Count == 0 || size.Length != 2 || !int.TryParse(size[0], out int width) || !int.TryParse(size[1], out int height))
{
    Console.Error.WriteLine("Scenes: " + string.Join(", ", scenes.Select(scene => scene.Name)));
    return 2;
}
System.IO.Directory.CreateDirectory(folder);
foreach (var scene in chosen)
{
    string file = System.IO.Path.Combine(folder, scene.Name + ".png");
    scene.Draw(width, height, file);
    Console.WriteLine(file);
}
return 0;
