using System.Reflection;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The entry points of the client for the program.</summary>
public static class ClientProgram
{
    /// <summary>The version as shown to players.</summary>
    public static string Version
    {
        get
        {
            RegisterContent();
            return $"{AppInfo.I?.BundleVersion} ({AppInfo.I?.BundleVersionCode})";
        }
    }

    /// <summary>Runs once on the main thread before the first scene is loaded.</summary>
    public static void Start()
    {
        RegisterContent();
        DataErrors.Collect();
        if (!Services.SocialNetwork.IsOffered)
            Services.SocialNetwork = new CircleNetwork();
        CircleNetwork.Dialog = static signIn => CircleSignInPopup.Show(signIn);
        AccountRecovery.AskNewcomer = NewcomerChoice.Ask;
        AppInitializer.EngineRuntimeInitializeOnLoad();
        ModelHooks.Set();
        // The startup steps run once per process, but a test that starts the program again needs a new proxy.
        NEngineProxyInitializer.Initialize();
        // The toaster must be created on the main thread. Other threads can then send messages.
        Toaster.Initialize();
        BackButtonNavigation.Instance.Listen();
        Screenshot.ClearLeakyInstances();
        VFXPool.ClearLeakyInstances();
    }

    /// <summary>
    /// Content files can use the classes of the game, and set the non-public fields that are marked as streamed.
    /// </summary>
    public static void RegisterContent()
    {
        ViewContent.Register();
        Content.AddAssembly(typeof(UserModel).Assembly);
        Content.AddAssembly(Assembly.GetExecutingAssembly());
        Content.AddRule(MechanicsRules.Check);
        Content.AddRule(Portrait.Check);
        Content.AddRule(CardRules.Check);
        Content.AddRule(QuestRules.Check);
        Content.AddRule(ShopRules.Check);
        Content.AddRule(SoundRules.Check);
        Content.AddRule(Score.Check);
        Content.AddRule(AppInfo.Check);
        Content.Replaced -= GameMechanicsLoader.ForgetRecords;
        Content.Replaced += GameMechanicsLoader.ForgetRecords;
        AudioEventCacheVO.IsFirstPhase = static () => AudioEventsCache.IsFirstVoiceOverPhase;
        BattleTexts.Current = new LocalizedBattleTexts();
    }
}
