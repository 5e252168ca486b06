namespace Gloamcraft.Battle;

/// <summary>A battle object that is displayed. It has a template and reports its events to the views.</summary>
public partial class ViewableBattleObject : PositionBattleObject
{
    public const string RootFolder = "ArtPrefabs/";
    public const string SpawnerFolder = RootFolder + "Spawners/{0}";
    public const string SpellFolder = RootFolder + "Spells/{0}Spell";
    public const string CardVfxFolder = RootFolder + "Spells/{0}CardVfx";
    public const string GraveFolder = RootFolder + "Graves/{0}";
    public const string MinionFolder = RootFolder + "Characters/Minions/Minion_{0}";
    public const string WizardFolder = RootFolder + "Gates/Gate{0}";
    public const string ProjectileFolder = RootFolder + "Projectiles/Projectile_{0}";
    public const string TowersFolder = RootFolder + "Towers/{0}";
    public const string CastingTemplatesFolder = RootFolder + "Casting/SpellCast_{0}";
    public const string VFXFolder = RootFolder + "VFX/VFX_{0}";

    protected string? name;

    /// <summary>The path of the template. "{0}" stands for the name of the object.</summary>
    protected string? templatePath;

    private NLazy<NFloat> lastPosition;

    public string? Name => name;
    public string? TemplatePath => templatePath;

    /// <summary>The position at which the object is drawn.</summary>
    public virtual NVector2 ViewPosition => Position;

    public NFloat LastPosition
    {
        get => lastPosition.IsAssigned ? lastPosition.Value : ViewPosition.x;
        set => lastPosition = value;
    }

    public NVector2 InterpolatedPosition(NFloat interpolation)
    {
        var view = ViewPosition;
        return new NVector2(MathNFloat.Lerp(LastPosition, view.x, interpolation), view.Lane);
    }

    public override void SaveInterpolatedValues()
    {
        base.SaveInterpolatedValues();
        LastPosition = ViewPosition.x;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        EventHappened(ViewEventType.End, null);
    }

    public void EventHappened(ViewEventType type, object? data) =>
        controller?.ShowEvent(new ViewEvent(this, type, data));

    /// <summary>Boxes the data only if the battle is displayed.</summary>
    public void EventHappened<T>(ViewEventType type, T data) where T : struct
    {
        if (controller is { IsShown: true })
            EventHappened(type, (object)data);
    }

    public void EventHappened(string eventName, object? data) =>
        controller?.ShowEvent(new ViewEvent(this, eventName, data));

    public void GiveMana(int amount, CreepOwner owner)
    {
        if (amount == 0)
            return;
        controller!.Simulator.GetWizardPlayer(owner)!.Mana += amount;
        EventHappened(ViewEventType.ManaGain, amount);
    }
}
