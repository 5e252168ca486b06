namespace Gloamcraft.Client;

/// <summary>Shows the wizard who will fight in the next battle.</summary>
public sealed class ActiveWizardPicture : Addon<NComponent>
{
    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(WizardModel.Instance, WizardModel.ActiveWizardChanged, ShowWizard);
        if (LoginModel.Instance.IsLoggedIn)
            ShowWizard();
    }

    private void ShowWizard() =>
        MyComponent.Texture!.mainTexture = WizardTextureUtil.GetPreviewTexture(WizardModel.Instance.ActiveWizardType);
}
