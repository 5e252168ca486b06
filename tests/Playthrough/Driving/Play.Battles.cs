using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Playthrough;

/// <summary>Starts battles and plays them.</summary>
public sealed partial class Play
{
    /// <summary>The maximum length of a battle in seconds.</summary>
    public const double LongestBattle = 420;

    private const int DeckSize = 14;

    private int cardsDragged;

    /// <summary>The result of the last battle. The game itself deletes it when the menu has shown the rewards.</summary>
    public BattleEndArgs? LastResult { get; private set; }

    private static BattleMaster Master => BattleMaster.Instance;

    /// <summary>Starts the battle through the waiting screen, like any other, and waits for its first tick.</summary>
    [Step("battle [GROUND] [OWN] [BOT]",
        "starts a practice in the Forest, Desert, Terrace or MountainHall; decks are card types with commas, in order; "
        + "'-' is the usual deck, 'idle' no bot")]
    public Play Battle(string battleground = "Forest", string cards = "-", string botCards = "-")
    {
        var wizard = WizardModel.Instance.ActiveWizardType;
        var rules = BattleStarterUtility.OnlineSettings;
        var bot = new PlayerInitializationData
        {
            UserInfo = new Models.UserInfo(
                new Protocol.UserInfo { userId = -1, name = NLocalization.Get("bot_opponent_name"), level = 1 }),
            PlayerType = botCards == "idle" ? WizardPlayerType.Test : WizardPlayerType.Ai,
            AiBrain = rules.Brain,
        };
        var data = OfflineBattleStarter.CreateOfflineBattleInitializationData("playthrough", bot, rules, wizard);
        data.BattlegroundName = battleground;
        data.SinglePlayerType = SinglePlayerType.Practice;
        Deal(bot, WizardType.Pyromancer, botCards == "idle" ? "-" : botCards);
        Deal(data.LeftPlayer!, wizard, cards);
        if (!BattleModel.Instance.StartSinglePlayerBattle(data))
            throw new PlayException("Another battle is starting.");
        return Until(() => Master.Simulator?.BattleData == data && Master.BattleHasStarted, "the battle to begin");
    }

    [Step("started", "waits until a battle has begun")]
    public Play BattleStarted() => Until(() => Master.State == BattleState.BattleStarted, "a battle to begin");

    [Step("fight [SECONDS]", "plays affordable cards for that long, or until the battle ends")]
    public Play Fight(double seconds = LongestBattle)
    {
        BattleStarted();
        for (var end = Clock.UtcNow.AddSeconds(seconds);
            Clock.UtcNow < end && Master.State == BattleState.BattleStarted;
            Step(0.4))
        {
            if (NextCard() is { } card)
                Drag(card, PlaceInLane(cardsDragged++ % 3));
        }
        return this;
    }

    [Step("ended", "waits until the battle has ended, without playing cards")]
    public Play BattleEnded() => Until(() => Master.BattleHasEnded, "the battle to end", LongestBattle);

    [Step("win", "defeats the opponent's wizard at once (not online)")]
    public Play Win()
    {
        BattleStarted();
        Master.Simulator!.Controller.KillWizard(Master.OpponentPlayer!.Owner);
        return Step(FrameTime);
    }

    /// <summary>The built-in server's referee uses the same setting, so its simulation has the same result.</summary>
    [Step("harmless", "from now on bots play no cards, also online, so the player wins")]
    public Play DisarmBots()
    {
        ClientSettingsProvider.GeneralSettings!.WizardAIEnabled = false;
        return this;
    }

    [Step("replay", "watches the last match's recording; from the menu")]
    public Play Replay()
    {
        var last = LastResult ?? throw new PlayException("No battle has ended.");
        BattleModel.Instance.StartMatchReplay(RecordingOf(last.BattleId));
        return BattleStarted();
    }

    /// <summary>Repeats the request until the server has settled the battle.</summary>
    public GetReplayResponse RecordingOf(string battleId)
    {
        var request = new GetReplayRequest { battleId = battleId };
        for (var tries = 0; tries < Patience; tries++, Step(1))
        {
            GetReplayResponse? answer = null;
            SessionZl.GameworldServer.Send(
                MessageCodeZL.GET_MATCH_REPLAY, request, (_, message) => answer = message as GetReplayResponse ?? new());
            Until(() => answer != null, "the server's answer");
            if (answer!.status == SimpleStatus.Success)
                return answer;
        }
        throw new PlayException($"The server has no recording of the battle '{battleId}'.");
    }

    private static void Deal(PlayerInitializationData side, WizardType wizard, string cards)
    {
        var own = WizardModel.Instance.GetWizard(WizardModel.Instance.ActiveWizardType)!.CardsReadonly;
        var named = cards == "-" ? [] : cards.Split(',').Select(name => Enum.Parse<SpellType>(name, ignoreCase: true)).ToList();
        side.EnabledShuffling = named.Count == 0;
        side.Wizard = new WizardInfo(wizard, named.Count == 0 ? own : Enumerable.Range(0, Math.Max(DeckSize, named.Count))
            .Select(i => new SpellDefinition(named[i % named.Count], 0, 0, 1, false)));
    }

    /// <summary>The position of a card in the hand that is affordable and can be pressed.</summary>
    private static Vector2? NextCard() => BattleSpellcastingController.Instance?.CardInHandList.Cards
        .Where(card => card.Card is { CanBePlayed: true } && Master.UserPlayer!.CardCanBeCasted(card.Card))
        .Select(VisibleGui.PressablePoint)
        .FirstOrDefault(point => point != null);

    /// <summary>A place slightly left of the middle, where every kind of card has an effect.</summary>
    private static Vector2 PlaceInLane(int lane)
    {
        var seen = BattleCameraController.Camera3D!.WorldToScreen(new Vector3(-2, 0, 2 * (lane - 1)));
        return new Vector2(seen.x, Screen.Height - seen.y);
    }
}
