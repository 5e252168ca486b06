namespace Gloamcraft.Framework;

/// <summary>Stands for the activity that hosts the game on a phone. The plug-in's methods take it as an argument.</summary>
[PluginClass(Name)]
internal sealed class EnginePlayer
{
    public const string Name = "eu.vorhale.engine.Player";

    public static readonly EnginePlayer CurrentActivity = new();
}
