using Gloamcraft.Battle;

namespace Gloamcraft.Server.Tests;

/// <summary>A game without records: everything has its default.</summary>
internal sealed class NoMechanics : SettingsProvider
{
    public override T? GetSettings<T>(string path) where T : class => null;
}
