using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// All player-state models as one set. The order is a contract: while it initialises, a model may read those before it.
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

    /// <summary>At each login, before the models are filled; and after they have been cleared.</summary>
    public static Action? Filling { get; set; }

    public static Action? Emptied { get; set; }

    public void Initialize(WizardLoginResponse response)
    {
        Ticker.Instance.Subscribe(Ticker.TickEvent, OnTick);
        Filling?.Invoke();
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
        foreach (var model in moduleModels)
        {
            model.Unsubscribe();
            model.Clear();
        }
        Emptied?.Invoke();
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

    public void OnBattleStarted(EventArgs args)
    {
        foreach (var model in moduleModels)
            model.OnBattleStarted(args);
    }

    public void OnBattleEnded(EventArgs args)
    {
        foreach (var model in moduleModels)
            model.OnBattleEnded((BattleEndArgs)args);
    }
}
