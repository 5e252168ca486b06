namespace Gloamcraft.Client;

/// <summary>A language with its native name. The current one is green.</summary>
public sealed class ChangeLanguageButtonRenderer : NRenderer
{
    private LanguageInfo? MyData => Data as LanguageInfo;

    public override void Select()
    {
        base.Select();
        Background!.Sprite!.SpriteName = "ui_btn_green_reg";
    }

    public override void Deselect()
    {
        base.Deselect();
        Background!.Sprite!.SpriteName = "ui_btn_blue_regular";
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnPress, AudioUtil.OnPress("UI_SETTINGS_LANGUAGE_ITEM_PRESS"));
        SafeSubscribe(this, MouseEvents.OnClick, OnClick);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        MainLabel!.Label!.Text = MyData?.Name;
    }

    private void OnClick()
    {
        AudioSystem.PostEvent("UI_SETTINGS_LANGUAGE_ITEM_RELEASE");
        if (MyData is not { } language || language == NLocalization.Instance.CurrentLanguage.LanguageInfo)
            return;
        LanguageModel.Instance.ChangeLanguage(language);
        PopupManager.Instance.TopPopupAddon?.Close();
    }
}
