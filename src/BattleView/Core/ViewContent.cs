using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Registers what content files need for battles and their views.</summary>
public static class ViewContent
{
    /// <summary>
    /// Content files can use the classes of these assemblies, and set the non-public fields that are marked as streamed.
    /// </summary>
    public static void Register()
    {
        Content.AddAssembly(typeof(NComponent).Assembly);
        Content.AddAssembly(typeof(BattleSimulator).Assembly);
        Content.AddAssembly(typeof(ViewContent).Assembly);
        Content.AddFieldMark(typeof(StreamedAttribute));
        Content.AddRule(ViewRules.Check);
        SettingsAssetBundleUtilities.Source ??= Content.Load<BaseMechanicsSettings>;
    }
}
