namespace Gloamcraft.Client;

/// <summary>Lists the languages of the game. The settings screen below shows whether the change succeeded.</summary>
public sealed class ChangeLanguagePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/PlayerProfile/ChangeLanguagePopup";

    [Authored(Required = true)] private NScrollableList changeLanguageList;

    public static ChangeLanguagePopup Show() =>
        new MenuScope().Backdrop().HideHeader().Open<ChangeLanguagePopup>(TemplatePath, popup => popup.Initialize());

    public override void PerformDefaultAction()
    {
    }

    private void Initialize()
    {
        var languages = LanguageUtil.GetSupportedLanguagesSortedById();
        var rows = languages.Length * (changeLanguageList.DesiredRendererSize.y + changeLanguageList.Gap.y);
        MyComponent.ForceResize();
        MyComponent.Height -= MathF.Max(0f, changeLanguageList.Height - rows);
        MyComponent.Parent!.ForceResize();
        changeLanguageList.DataProvider = languages;
        changeLanguageList.SelectedItem =
            LanguageUtil.GetLanguageInfoById(NLocalization.Instance.CurrentLanguage.LanguageInfo.Id);
    }
}
