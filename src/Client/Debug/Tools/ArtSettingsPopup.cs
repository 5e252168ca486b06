using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Selects the battleground and the skins in the art settings.</summary>
public sealed class ArtSettingsPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Debug/ArtSettingsPopup";

    [Authored(Required = true)] private NList battlegroundList;
    [Authored(Required = true)] private NList wizardList;
    [Authored(Required = true)] private NList unitList;

    public static ArtSettingsPopup Show() => new MenuScope().Backdrop().Open<ArtSettingsPopup>(TemplatePath);

    protected override void OnStart()
    {
        base.OnStart();
        ArtSettings.Initialize();
        var art = ArtSettingsDataAsset.I!;
        Offer(battlegroundList, art.Battlegrounds, ArtSettings.SelectedBattleground, ArtSettings.SetBattleground);
        Offer(wizardList, art.WizardSkins, ArtSettings.SelectedWizardSkin, ArtSettings.SetWizardSkin);
        Offer(unitList, art.UnitSkins, ArtSettings.SelectedUnitSkin, ArtSettings.SetUnitSkin);
    }

    private void Offer(NList list, IReadOnlyList<string> names, string selected, Action<string> select)
    {
        list.DataProvider = names.ToList();
        list.SelectedItem = selected;
        SafeSubscribe(list, NBaseList.ItemRendererClicked, args => select(names[((NBaseList.ItemRendererEventArgs)args).Index]));
    }
}
