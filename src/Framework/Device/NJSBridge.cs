namespace Gloamcraft.Framework;

/// <summary>What a web page around the program would tell it. A desktop has none: every value is empty.</summary>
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
