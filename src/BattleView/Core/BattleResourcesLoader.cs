using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Prevents stutter during the battle. It fills the pools with everything that the two decks can create and renders each
/// material once outside the visible area. If a step fails, the error is logged and the battle starts anyway.
/// </summary>
public sealed partial class BattleResourcesLoader : SceneBehaviourProxy
{
    public const string TemplatePath = "PreloaderDummy";

    private const float SecondsToWaitForAFrame = 2;

    [Authored(Required = true)] private MeshRenderer quad;

    private readonly List<BattleObjectView> disposeList = new(64);
    private Action? callback;

    public static void Load(BattleSimulator? simulator, Action onDone)
    {
        var loader = NTools.InstantiateTemplate(null, TemplatePath).GetComponent<BattleResourcesLoader>()!;
        loader.callback = onDone;
        if (simulator != null)
            loader.LoadBattle(simulator);
        loader.InvokeAfterSeconds(SecondsToWaitForAFrame, loader.Finish);
    }

    public void LoadSpell(SpellType type, bool withCastingTemplate)
    {
        if (SpellTypeUtil.SpellSettings(type) is not { } settings)
            return;
        LoadBattleView(settings.ReuseSpell());
        LoadSpellProjectile(settings);
        if (settings.HasPassive)
            LoadSpell(settings.PassiveType, false);
        if (settings.UnitToSpawn != UnitType.Undefined)
            Attempt(() => LoadCreepView(UnitsFactory.Instance.ReuseUnit(settings.UnitToSpawn)));
        if (withCastingTemplate)
            LoadShaders(CastSpellViewPool.LoadTemplate(settings));
    }

    public void LoadSpellProjectile(SpellSettings settings)
    {
        if (!string.IsNullOrWhiteSpace(settings.ProjectileName))
            LoadBattleView(new Spell.SpellProjectile(null, default, settings.ProjectileName));
    }

    public BattleObjectView? LoadCreepView(Creep? creep)
    {
        if (!string.IsNullOrWhiteSpace(creep?.ProjectileName))
            LoadBattleView(new MinionProjectile(null, creep.ProjectileName, NFloat.Zero, NFloat.Zero));
        return LoadBattleView(creep);
    }

    public BattleObjectView? LoadBattleView(ViewableBattleObject? battleObject)
    {
        BattleObjectView? view = null;
        try
        {
            if (battleObject == null || (view = ViewPool.Fetch(battleObject, activate: false, isPreview: false)) == null)
                return null;
            view.PreloadDependencies(this);
            disposeList.Add(view);
            return view;
        }
        catch (Exception error)
        {
            NLog.FatalError(error);
            Destroy(view?.SceneObject);
            return null;
        }
    }

    public void LoadVfx(Component? template) => LoadVfx(template.OrNull()?.SceneObject);

    public void LoadVfx(SceneObject? template)
    {
        if (!template.Alive())
            return;
        SceneObject? instance = null;
        try
        {
            instance = VFXPool.Instance.Fetch(template);
            LoadShaders(instance);
            VFXPool.Instance.Release(template, instance);
        }
        catch (Exception error)
        {
            EngineLog.Exception("The effect could not be preloaded: " + template.Name, error);
            Destroy(instance);
        }
    }

    /// <summary>
    /// The battle must not start during rendering, because it creates and destroys objects that are being drawn.
    /// </summary>
    protected override void EngineAfterRender(Camera camera) => MainThreadInvoker.InvokeOnNextUpdate(Finish);

    private static void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            NLog.FatalError(error);
        }
    }

    private void LoadBattle(BattleSimulator simulator)
    {
        var battle = simulator.BattleData;
        Attempt(() => AudioResourcesLoader.LoadBattleSounds(
            battle.LeftPlayer!.WizardType, battle.RightPlayer!.WizardType, battle.BattlegroundName ?? ""));
        Attempt(() => LoadShaders(SceneObject.Find("/Root")));
        Attempt(() => LoadSpellDependencies(simulator.LeftPlayer!));
        Attempt(() => LoadSpellDependencies(simulator.RightPlayer!));
        Attempt(() => UnitEffects.Preload(this));
        Attempt(() => LoadWizard(battle.LeftPlayer!, battle.BattlegroundName));
        Attempt(() => LoadWizard(battle.RightPlayer!, battle.BattlegroundName));
        Attempt(LoadGuiVariants);
        Attempt(ShowMaterials);
        foreach (var view in disposeList)
            Attempt(view.Dispose);
        disposeList.Clear();
    }

    private void LoadSpellDependencies(WizardPlayer player)
    {
        foreach (var card in player.Deck.CardList)
            Attempt(() => LoadSpell(card.SpellType, player is HumanWizardPlayer));
    }

    private void LoadWizard(PlayerInitializationData player, string? battleground) =>
        LoadCreepView(new WizardCreep(player.WizardType, player.UserInfo!.Level, battleground));

    private void Finish()
    {
        if (!this.Alive() || callback is not { } done)
            return;
        callback = null;
        Destroy(SceneObject);
        // Two collections promote the loaded objects to the oldest generation now. Otherwise the garbage collector would do
        // this during the battle and delay a frame.
        GC.Collect(1);
        GC.Collect(1);
        done();
    }
}
