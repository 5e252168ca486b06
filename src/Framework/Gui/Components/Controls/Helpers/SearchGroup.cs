/*
 * Only holds references, which are assigned from outside, and has no behaviour of its own. Each
 * field may be null, so code that uses a part has to allow for its absence.
 */
namespace Gloamcraft.Framework;

/// <summary>The parts of a search bar.</summary>
public class SearchGroup : NGroup
{
    [Authored] public UISprite? FilterButtonSprite;
    [Authored] public NGroup? FilterButton;
    [Authored] public NGroup? HiddenGroup;
    [Authored] public NGroup? ContentGroup;
    [Authored] public NGroup? Filters;
    [Authored] public NGroup? LocationButton;
    [Authored] public NGroup? SearchFilterButton;
    [Authored] public NComponent? CancelButton;
    [Authored] public NComponent? PlaceholderLabel;
    [Authored] public NTextField? TextFild;
    [Authored] public NLabel? LocationButtonLabel;
    [Authored] public ToggleButton? ToggleButton;
}
