namespace Gloamcraft.Client;

/// <summary>The pictures of wizards in menus.</summary>
public static class WizardTextureUtil
{
    public static Texture? GetDefaultBackground() =>
        NResources.Load<Texture>("Wizards/Backgrounds/ui_defaultScene_mat_guiUni_bg");

    public static Texture? GetPreviewTexture(WizardType wizard) =>
        NResources.Load<Texture>("Wizards/PreviewTextures/ui_char_tex_" + wizard.LowerName());
}
