namespace Gloamcraft.Framework;

/// <summary>Reads values from a web page that hosts the program. A desktop has no such page, so every value is empty.</summary>
public static class NJSBridge
{
    public static ClientVarsSchema ClientVars { get; } = new();

    public sealed class ClientVarsSchema
    {
        public string? weaverUrl;
        public int weaverPort;
        public string? overseerUrl;
        public int overseerPort;
        public int localizationVersion;
    }
}
