using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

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

    [Shell]
    public void Initialize(WizardLoginResponse response)
    {
        foreach (var model in moduleModels)
        {
            try
            {
                model.Initialize(response);
            }
            catch (Exception e)
            {
                NLog.FatalError("Exception during Model initialization for model: " + model.GetType().Name, e);
            }
            model.Subscribe();
        }
    }

    [Shell]
    public void SavePrototypeState()
    {
    }
}
