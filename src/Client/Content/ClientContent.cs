namespace Gloamcraft.Client;

/// <summary>Tells the content reader which classes files may name, and which private fields of records they may set.</summary>
public static class ClientContent
{
    public static void Register()
    {
        Content.AddAssembly(typeof(ClientContent).Assembly);
        Content.AddAssembly(typeof(Battle.SettingsProvider).Assembly);
        Content.AddFieldMark(typeof(StreamedAttribute));
    }
}
