using System.Runtime.CompilerServices;

namespace Gloamcraft.Client;

/// <summary>
/// Everything that runs once at start-up, in this order: one call for each subsystem. First the registrations, which any
/// thread may run and where the game's classes replace the framework's; then what needs the main thread.
/// </summary>
internal static class AppInitializerExecutor
{
    // Reading a singleton before the start runs the first list, so it must be known as soon as this assembly is used.
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Register() =>
        AppInitializer.SetExecutor(InitializeNonMainThreadStuff, InitializeMainThreadStuff);
#pragma warning restore CA2255

    private static void InitializeNonMainThreadStuff()
    {
        // What needs arguments, or is no singleton. Every other class of the framework makes itself.
        InjectionMapper.RegisterInstantiator(() => new HttpAnalytics());
        InjectionMapper.RegisterInstantiator(() => new TcpAnalytics());
        InjectionMapper.RegisterInstantiator((Session session, SessionSettings settings) =>
            new SessionServerClock(session, settings));
        InjectionMapper.RegisterInstantiator((NComponent popup) =>
            (PopupAnimationStrategy)new DefaultPopupAnimationStrategy(popup));
        InjectionMapper.RegisterInstantiator((string id, int pictureSize) => new UnavailableUser(id, pictureSize));
        DeviceInfo.Inject();

        // The game's classes in place of the framework's.
        InjectionMapper.RegisterInstantiator<AppSettings>(() => new AppSettingsZL());
        InjectionMapper.RegisterInstantiator<AtlasSettings>(() => new AtlasSettingsZl());
        InjectionMapper.RegisterInstantiator<CommonEventParams>(() => new CommonEventParamsZL());
        InjectionMapper.RegisterInstantiator<DynamicSettingsManager>(() => new DynamicSettingsManagerZL());
        InjectionMapper.RegisterInstantiator<FontSettings>(() => new FontSettingsZL());
        InjectionMapper.RegisterInstantiator<GuiAudioSettings>(() => new GuiAudioSettingsZL());
        InjectionMapper.RegisterInstantiator<GuiSettings>(() => new GuiSettingsZL());
        InjectionMapper.RegisterInstantiator<LocalizationSettings>(() => new LocalizationSettingsZL());
        InjectionMapper.RegisterInstantiator<LocationSettings>(() => new LocationSettingsZL());
        InjectionMapper.RegisterInstantiator<Navigation>(() => new NavigationZL());
        InjectionMapper.RegisterInstantiator<NSceneManager>(() => new SceneManagerZL());
        InjectionMapper.RegisterInstantiator<OptionalModulesSettings>(() => new OptionalModulesSettingsZL());
        InjectionMapper.RegisterInstantiator<PanelDepths>(() => new PanelDepthsZl());
        InjectionMapper.RegisterInstantiator((NComponent popup) => (PopupAnimationStrategy)new PopupAnimationStrategyZl(popup));
        InjectionMapper.RegisterInstantiator<PopupSettings>(() => new PopupSettingsZL());
        InjectionMapper.RegisterInstantiator<RateThisAppSettings>(() => new RateThisAppSettingsZl());
        InjectionMapper.RegisterInstantiator<ServerCommunicationSettings>(() => new ServerCommunicationSettingsZL());
        InjectionMapper.RegisterInstantiator<SkinSettings>(() => new SkinSettingsZL());
        InjectionMapper.RegisterInstantiator<StoreData>(() => new StoreDataZL());
        InjectionMapper.RegisterInstantiator<TopLayersManager>(() => new TopLayersManagerZL());
        InjectionMapper.RegisterInstantiator<VersionSettings>(() => new VersionSettingsZL());

        InjectionMapper.MarkAsInitialized();
    }

    private static void InitializeMainThreadStuff()
    {
        NLogInitializer.Execute();
        FatalErrorCrashReporter.SubscribeOnFatalError();
        FatalErrorPopupOpener.SubscribeOnFatalErrorIfNeeded();
        VorhaleAnalytics.InitIfEnabled();
        Screenshot.Timed += AnalyticsZlTracker.Timer;
        NEngineProxyInitializer.Initialize();
        NResources.Initialize();
        QualityController.InitQuality();
        DebugMenu.Install();
        Screenshot.ClearLeakyInstances();
    }
}
