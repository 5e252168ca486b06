using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Stands by the unit that the player points at: its name, and for each spell that works on it what that does and how long it
/// still lasts. It keeps away while a card is aimed.
/// </summary>
public sealed class UnitCard : NGroup
{
    /// <summary>Seconds on one unit: a pointer that only passes by asks for nothing.</summary>
    private const float Patience = 0.3f;

    private const float FadeDuration = 0.15f;
    private const float AboveHead = 0.9f;

    [Authored(Required = true)] private NLabel nameLabel;

    /// <summary>One for each spell, up to as many as there are.</summary>
    [Authored] private List<BaseCardRenderer> spellRenderers = [];

    private Creep? unit;
    private Vector2 pointer;
    private float pointed;

    /// <summary>The unit that is described.</summary>
    public Creep? ShownUnit => pointed > Patience ? unit : null;

    /// <summary>In a replay cards are lifted by who played them, not by who watches.</summary>
    private static bool IsAiming => !BattleMaster.Instance.IsSpectating
        && BattleSpellcastingController.Instance is not { NoCardSelected: true, IsDragging: false };

    /// <summary>The pointer is on the field, and not on a card or a button.</summary>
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
            StandBy(view);
        }
        if (before != ShownUnit)
            FadeAnimator.Fade(this, ShownUnit != null, FadeDuration);
    }

    /// <summary>
    /// Only a pointer that moves finds a unit, so none is described that walks under a resting one; and the one that was found
    /// stays in view until it moves again, whatever a crowd does around it.
    /// </summary>
    private void Point()
    {
        var (before, at) = (unit, new Vector2(NInput.MousePosition.x, NInput.MousePosition.y));
        if (!CanPoint || unit is { IsActive: false })
            unit = null;
        else if (at != pointer && BattleCameraController.Camera3D is { } camera)
            unit = BattleRaycastInfo.GetNearestCreep(camera, at, null);
        (pointer, pointed) = (at, unit == before ? pointed + Clock.UnscaledFrameTime : 0f);
    }

    /// <summary>A unit is called like the card that summons one of its kind, which is the cheapest.</summary>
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
            AutofitUtil.FitToVerticalLayout(this);
    }

    /// <summary>Over its head, or beside the edge of the screen.</summary>
    private void StandBy(CreepView view)
    {
        var above = view.Transform.Position + Vector3.Up * (view.Height + AboveHead);
        var head = BattleCameraController.Camera3D!.WorldToNScreen(above);
        MoveTo(Scalar.Clamp(head.x - Width / 2f, 0f, Parent!.Width - Width), MathF.Max(head.y - Height, 0f));
    }
}
