using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>What content files need to know of a battle and its views.</summary>
public static class ViewContent
{
    /// <summary>They may name the classes of both, and set the fields that records keep to themselves.</summary>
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
