namespace Gloamcraft.Framework;

/// <summary>What a web page around the program would tell it. A desktop has none: every value is empty.</summary>
[Shell]
public static partial class NJSBridge
{
    public static ClientVarsSchema ClientVars { get; set; } = new();

    public partial class ClientVarsSchema
    {
        public string? weaverUrl;
        public int weaverPort;
        public string? overseerUrl;
        public int overseerPort;
        public int localizationVersion;
    }
}
