namespace Gloamcraft.Battle;

/// <summary>An obstacle that deals damage whenever its caster plays a card.</summary>
public partial class UnstableDomeSpell : Spell<UnstableDomeSpellSettings>
{
    private Obstacle? obstacle;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        obstacle = new Obstacle { Owner = Owner, Parent = this, Position = CastPosition, Size = SpellRadius };
        obstacle.Initialize(controller!);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        obstacle?.Deactivate();
    }

    public override void OnCardPlayed(CardInfo card)
    {
        if (card.Owner != Owner)
            return;
        EventHappened(ViewEventType.CardPlayed, null);
        ApplyPrimaryDamageSettings();
    }
}

public partial class UnstableDomeSpellSettings : TornadoSpellSettings
{
    protected override Spell? InstantiateSpell() => new UnstableDomeSpell();
}
