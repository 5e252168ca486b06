using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The health bar of a unit in the colour of its side. It expands when the unit is damaged for the first time. Its data item
/// is the unit's view.
/// </summary>
public partial class HealthBarHudRenderer : NRenderer
{
    public const string BlueProgressSprite = "ui_battle_unitHealthBar_blue_fill";
    public const string RedProgressSprite = "ui_battle_unitHealthBar_red_fill";

    /// <summary>The part of the bar that stays filled when the unit has no health.</summary>
    private const float FillBuffer = 0.033f;

    private const float GroupWidth = 42;
    private const float ExpandDuration = 0.3f;

    /// <summary>Bar widths for units that do not use the default width.</summary>
    [Authored] public List<HealthBarWidth> HealthBarWidths = [];

    [Authored(Required = true)] private UISprite progressBar;
    [Authored(Required = true)] private NComponent level;
    [Authored] private float defaultWidth;

    /// <summary>Shows the number of units that the bar represents, instead of the level.</summary>
    [Authored(Required = true)] private NComponent troop;

    private CreepView? creepView;
    private Camera? camera3D;
    private bool healthBarExpanded;
    private bool animationInProgress;

    public static bool ShouldShowHealthBar(CreepView? view) =>
        view.Alive() && view is { IsPreview: false, Creep: { IsActive: true } and not WizardCreep }
        && ShownBattle.Current is { IsRehearsal: false, HasEnded: false };

    /// <summary>Called every frame.</summary>
    public void UpdateView()
    {
        if (!ShouldShowHealthBar(creepView) || !camera3D.Alive())
        {
            Visible = false;
            return;
        }
        var badge = creepView is MinionView minion ? minion.Badge : UnitGroupBadge.OfOne(creepView!);
        if (badge.Count == 0 || BarShroud.Hides(badge.Rear))
        {
            Visible = false;
            return;
        }
        var health = badge.Health;
        progressBar.fillAmount = Scalar.Lerp(FillBuffer, 1f, health);
        ShowCount(badge.Count);
        if (!healthBarExpanded && (health < 1f || badge.Count > 1))
            ExpandHealthBar();
        Visible = badge.Count > 1 || PlaceAtHead(creepView!);
        if (badge.Count > 1)
            PlaceBehind(badge.Rear);
    }

    /// <summary>In scaled pixels.</summary>
    public float GetHealthBarWidth()
    {
        if (creepView?.Creep is not { } creep)
            return 0f;
        if (shownCount > 1)
            return GroupWidth;
        return (HealthBarWidths.Find(entry => entry.UnitType == creep.Type)?.Width ?? defaultWidth) * (float)creep.HealthScale;
    }

    public void ExpandHealthBar()
    {
        healthBarExpanded = true;
        var width = GetHealthBarWidth();
        AddAnimation01(t => Width = Dimension.ScaledPixelsToReal(width * t), ExpandDuration);
    }

    public void AnimateHealthLoss()
    {
        if (animationInProgress)
            return;
        animationInProgress = true;
        var settings = SettingsProvider.DefaultProvider.GeneralBattleSettings!;
        AddAnimation010(
            t => progressBar.ColorOver = settings.CastleDamageTakenHealhtBarColor.WithAlpha(t),
            settings.CastleDamageTakenAnimationDuration, () => animationInProgress = false);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        creepView = Data as CreepView;
        if (creepView?.Creep is not { } creep)
        {
            Visible = false;
            return;
        }
        camera3D = BattleCameraController.Camera3D;
        StopAllAnimations(skipCallback: true);
        Width = 0f;
        healthBarExpanded = false;
        animationInProgress = false;
        progressBar.ColorOver = default;
        spot = 0;
        shownCount = 0;
        ShowCount(1);
        var onTheLeft = CreepOwnerUtil.IsOnTheLeft(creep.Owner);
        progressBar.SpriteName = onTheLeft ? BlueProgressSprite : RedProgressSprite;
        level.Sprite!.SpriteName = (onTheLeft ? NumberedSprites.BlueLevel : NumberedSprites.RedLevel)[creep.Level + 1];
    }

    /// <summary>
    /// Creates the parent of all bars, below the rest of the GUI. When the screen size changes, it lays out all its children, and
    /// the bars find their positions in the next frame.
    /// </summary>
    internal static NRoot CreateRoot()
    {
        var created = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "HealthBars");
        created.UpdateLocalScale();
        GuiUtil.SetPanel(created, PanelDepthsZl.Instance!.HudGui);
        return created;
    }

    public class HealthBarWidth
    {
        public UnitType UnitType;

        /// <summary>In scaled pixels.</summary>
        public float Width;
    }
}
