using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The line of a form that shows an error or the next step.</summary>
public sealed class CircleNote : NLocalizedLabel
{
    [Authored] private Color newsColor = Color.White, refusalColor = Color.Red;

    public void Tell(string key, params string[] parameters) => Show(key, newsColor, parameters);

    public void Refuse(CircleAnswer answer) => Refuse("circle_error_" + answer);

    public void Refuse(string key)
    {
        AudioSystem.PostEvent("UI_CIRCLE_REFUSED");
        var names = EditNameUtils.Limits;
        Show(key, refusalColor, $"{CircleRules.ShortestSecret}", $"{names.MinUsernameLength}", $"{names.MaxUsernameLength}");
    }

    private void Show(string key, Color color, params string[] parameters)
    {
        Label!.Color = color;
        SetLocalizationSettings(key, parameters);
    }
}
