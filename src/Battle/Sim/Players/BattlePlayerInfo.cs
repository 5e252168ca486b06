namespace Gloamcraft.Battle;

/// <summary>A wizard with its deck, as far as a battle needs it. The client derives its own wizard class from it.</summary>
public class BattleWizardInfo
{
    public WizardType WizardType;
    public List<SpellDefinition> CardsReadonly { get; } = new();

    public BattleWizardInfo()
    {
    }

    /// <summary>Adds only cards that players can own to the deck.</summary>
    public BattleWizardInfo(Protocol.UserWizardInfo wizard)
    {
        WizardType = wizard.wizardType;
        foreach (var card in wizard.cards)
        {
            if (card == null)
            {
                EngineLog.Error("Server sent a null userCardInfo in opponent's deck list - this should not happen!");
                continue;
            }
            var definition = new SpellDefinition(card);
            if (definition.SpellSettings is { AvailableToUser: true })
                CardsReadonly.Add(definition);
        }
    }
}

/// <summary>
/// The information about a player that a battle needs. The client derives its own class from it, which also raises events.
/// </summary>
public class BattleUserInfo : EventDispatcher
{
    public long UserId;
    public string? UserName { get; set; }
    public virtual int AvatarId { get; set; }
    public virtual int Level { get; set; }

    public BattleUserInfo()
    {
    }

    public BattleUserInfo(Protocol.UserInfo user)
    {
        UserId = user.userId;
        UserName = user.name;
        AvatarId = user.avatarId;
        Level = user.level;
    }
}
