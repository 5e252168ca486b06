using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// Manages all player-state models together. Their order matters: during initialisation a model may read those before it.
/// </summary>
public partial class UserStateModel : BaseModel<UserStateModel>
{
    private readonly List<IBaseWizardModel> moduleModels =
    [
        UserModel.Instance,
        CardModel.Instance,
        GuildsModel.Instance,
        WalletModel.Instance,
        TutorialsModel.Instance,
        WizardModel.Instance,
        ChestModel.Instance,
        VersionManager.Instance,
        FreeGiftModel.Instance,
        UserMessagesModel.Instance,
        ShopModel.Instance,
        VipModel.Instance,
        LeaderboardsModel.Instance,
        FriendsModel.Instance,
        HelpshiftModel.Instance,
        LanguageModel.Instance,
        ChallengeFriendModel.Instance,
        CommunityNewsModel.Instance,
        QuestModel.Instance,
        VictoryChestModel.Instance,
        LiveEventModel.Instance,
        ShopOffersModel.Instance,
        RateThisAppModel.Instance,
    ];

    /// <summary>Called at each login, before the models are initialized.</summary>
    public static Action? BeforeInitialize { get; set; }

    public static Action? AfterClear { get; set; }

    private static IEventDispatcher BattleMaster => IBattleModel.Instance.BattleMaster;

    public void Initialize(WizardLoginResponse response)
    {
        Ticker.Instance.Subscribe(Ticker.TickEvent, OnTick);
        BattleMaster.Subscribe(BattleEvents.BattleStarted, OnBattleStarted);
        BattleMaster.Subscribe(BattleEvents.BattleEnded, OnBattleEnded);
        BeforeInitialize?.Invoke();
        foreach (var model in moduleModels)
        {
            Guard(model, () => model.Initialize(response), "Exception during Model initialization for model: ");
            model.Subscribe();
        }
    }

    public void SavePrototypeState()
    {
        var request = new SavePrototypeStateRequest { prototypeState = new PrototypeState() };
        foreach (var model in moduleModels)
        {
            Guard(model, () =>
                model.OnSavePrototypeState(request.prototypeState), "Exception during Saving prototype state for model: ");
        }

        Handlers.SavePrototypeState.Ask(request);
    }

    public override void Clear()
    {
        Ticker.Instance.Unsubscribe(Ticker.TickEvent, OnTick);
        BattleMaster.Unsubscribe(BattleEvents.BattleStarted, OnBattleStarted);
        BattleMaster.Unsubscribe(BattleEvents.BattleEnded, OnBattleEnded);
        foreach (var model in moduleModels)
        {
            model.Unsubscribe();
            model.Clear();
        }
        AfterClear?.Invoke();
        base.Clear();
    }

    private static void Guard(IBaseWizardModel model, Action step, string message)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            NLog.FatalError(message + model.GetType().Name, e);
        }
    }

    private void OnTick()
    {
        if (!LoginModel.Instance.IsLoggedIn)
            return;
        foreach (var model in moduleModels)
            model.OnTick();
    }

    private void OnBattleStarted(EventArgs args)
    {
        foreach (var model in moduleModels)
            model.OnBattleStarted(args);
    }

    private void OnBattleEnded(EventArgs args)
    {
        foreach (var model in moduleModels)
            model.OnBattleEnded((BattleEndArgs)args);
    }
}
