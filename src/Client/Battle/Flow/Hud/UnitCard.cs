using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Describes the unit under the pointer: its name, and the effect and remaining time of each active spell. It is hidden while
/// a card is being aimed.
/// </summary>
public sealed class UnitCard : NGroup
{
    /// <summary>The time in seconds that the pointer must stay on a unit before the description appears.</summary>
    private const float SecondsUntilShown = 0.3f;

    private const float FadeDuration = 0.15f;
    private const float AboveHead = 0.9f;
    private const float RoomAroundName = 4f;

    [Authored(Required = true)] private NLabel nameLabel;

    /// <summary>One renderer per spell. Further spells are not shown.</summary>
    [Authored] private List<BaseCardRenderer> spellRenderers = [];

    private Creep? unit;
    private Vector2 pointer;
    private float pointed;

    /// <summary>The unit that is described.</summary>
    public Creep? ShownUnit => pointed > SecondsUntilShown ? unit : null;

    /// <summary>In a replay, selected cards are those of the recorded players, so they do not count as aiming.</summary>
    private static bool IsAiming => !BattleMaster.Instance.IsSpectating
        && BattleSpellcastingController.Instance is not { NoCardSelected: true, IsDragging: false };

    /// <summary>True if the pointer is on the field and not on a card or a button.</summary>
    private bool CanPoint => BattleMaster.Instance.State == BattleState.BattleStarted && !IsAiming
        && CameraEventManager?.LastHitNComponent == BattleViewController2D.Instance?.Root2D;

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        var before = ShownUnit;
        Point();
        if (ShownUnit is { } shown && BattleMaster.Instance.ViewController?.GetCreepView(shown) is { } view)
        {
            Describe(shown, isNew: before != shown);
            PlaceAt(view);
        }
        if (before != ShownUnit)
            FadeAnimator.Fade(this, ShownUnit != null, FadeDuration);
    }

    /// <summary>
    /// A unit is selected only when the pointer moves. Units that walk under a resting pointer are therefore not described,
    /// and a selected unit stays selected until the pointer moves again.
    /// </summary>
    private void Point()
    {
        var before = unit;
        var at = new Vector2(NInput.MousePosition.x, NInput.MousePosition.y);
        if (!CanPoint || unit is { IsActive: false })
            unit = null;
        else if (at != pointer && BattleCameraController.Camera3D is { } camera)
            unit = BattleRaycastInfo.GetNearestCreep(camera, at, null);
        pointer = at;
        pointed = unit == before ? pointed + Clock.UnscaledFrameTime : 0f;
    }

    /// <summary>A unit has the name of the card that summons it. If there are several, the cheapest card is used.</summary>
    private static string NameOf(Creep creep) => creep is WizardCreep
        ? BattleMaster.Instance.GetWizardPlayer(creep.Owner)?.Name ?? ""
        : CardData.Instance.AllSpellsIncludingDisabled.Select(type => SpellTypeUtil.SpellSettings(type)!)
            .Where(card => card.UnitToSpawn == creep.Type).MinBy(card => card.ManaCost)?.Title ?? "";

    private void Describe(Creep creep, bool isNew)
    {
        var changed = isNew;
        if (isNew)
            nameLabel.Label!.Text = NameOf(creep);
        for (var i = 0; i < spellRenderers.Count; i++)
        {
            var spell = i < creep.ActiveSpells.Count ? creep.ActiveSpells[i] : null;
            if (spellRenderers[i].Data == spell && !isNew)
                continue;
            spellRenderers[i].Data = spell;
            spellRenderers[i].VisibleEnabledAndIncludeInLayout = spell != null;
            changed = true;
        }
        if (changed)
            FitToContent(hasSpells: creep.ActiveSpells.Count > 0);
    }

    /// <summary>Without spells, the description is only as wide as the name, because it covers the lane above.</summary>
    private void FitToContent(bool hasSpells)
    {
        nameLabel.Width = spellRenderers[0].Width;
        if (!hasSpells)
            nameLabel.Width = nameLabel.Label!.PrintedTextSize.x + RoomAroundName;
        AutofitUtil.FitToWidestChild(this);
        AutofitUtil.FitToVerticalLayout(this);
    }

    /// <summary>Positions the description above the unit's head, but within the screen.</summary>
    private void PlaceAt(CreepView view)
    {
        var above = view.Transform.Position + Vector3.Up * (view.Height + AboveHead);
        var head = BattleCameraController.Camera3D!.WorldToNScreen(above);
        MoveTo(Scalar.Clamp(head.x - Width / 2f, 0f, Parent!.Width - Width), MathF.Max(head.y - Height, 0f));
    }
}
