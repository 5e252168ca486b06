using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// The text fields of a form. Tab moves through all of them. Enter moves to the next empty one, or sends the form if there is
/// none.
/// </summary>
public sealed class FormFields
{
    private readonly NTextField[] fields;

    public FormFields(Action send, params NTextField[] fields)
    {
        this.fields = fields;
        foreach (var field in fields)
        {
            field.Entered += () =>
            {
                var after = Open.SkipWhile(one => one != field).Skip(1);
                if (after.FirstOrDefault(one => string.IsNullOrEmpty(one.Text)) is { } empty)
                    empty.TakeFocus();
                else
                    send();
            };
        }
    }

    private List<NTextField> Open => [.. fields.Where(one => one.GlobalVisible)];

    /// <summary>Focuses the first empty field, unless the player is already typing in another one.</summary>
    public void TakeFocus()
    {
        if (!Array.Exists(fields, field => field.InFocus))
            (Open.Find(field => string.IsNullOrEmpty(field.Text)) ?? Open[0]).TakeFocus();
    }

    /// <summary>Called every frame.</summary>
    public void FollowKeys()
    {
        if (Input.TypedText.Contains('\t') && Array.Find(fields, field => field.InFocus) is { } field)
            Next(field, Input.IsKeyHeld(KeyCode.LeftShift) || Input.IsKeyHeld(KeyCode.RightShift) ? -1 : 1).TakeFocus();
    }

    private NTextField Next(NTextField field, int step)
    {
        var open = Open;
        return open[(open.IndexOf(field) + step + open.Count) % open.Count];
    }
}
