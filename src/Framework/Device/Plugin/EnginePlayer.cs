namespace Gloamcraft.Framework;

/// <summary>On a phone the plug-in needs the activity that hosts the game.</summary>
[PluginClass(Name)]
internal sealed class EnginePlayer
{
    public const string Name = "eu.vorhale.engine.Player";

    public static readonly EnginePlayer CurrentActivity = new();
}
