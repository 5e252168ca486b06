namespace Gloamcraft.Client;

/// <summary>A 3D chest inside the GUI. It falls into view and opens with an effect.</summary>
public sealed class Chest3D : SceneBehaviourProxy, NComponent6DScalingParams, ICheckedContent
{
    public const string FreeChestPath = "Chests/Chest_FreeChest";

    /// <summary>The trigger for the end of the effect, in which the light fills the screen.</summary>
    public const string EndTrigger = "End";

    private const string SpawnTrigger = "spawn_chest", FillTrigger = "fill_chest", OpenTrigger = "open_chest";
    private const string FilledTrigger = "fill_finish", EmptyTrigger = "empty_chest";
    private const float FlipAngle = -90;

    [Authored(Required = true)] private SceneObject chestSceneObject;
    [Authored(Required = true)] private StateMachine chestAnimator;
    [Authored] private Renderer? chestMesh;
    [Authored] private SceneObject? chestVFX;
    [Authored] private StateMachine? chestVFXAnimator;

    /// <summary>The parts that lock the chest.</summary>
    [Authored] private List<Renderer> keys = [];

    [Authored] private string chestDropAudioEvent = "";

    /// <summary>The scale of the chest per pixel of its holder's height.</summary>
    [Authored] private float templateSize = 1;

    public SceneObject ChestSceneObject => chestSceneObject;
    public SceneObject? ChestVFX => chestVFX.OrNull();
    public StateMachine? ChestVFXAnimator => chestVFXAnimator.OrNull();

    /// <summary>Each change rotates the chest by another quarter turn.</summary>
    public bool Flip
    {
        get;
        set
        {
            if (field != value)
                chestSceneObject.Transform.LocalRotation *= Quaternion.FromAngles(new Vector3(0, FlipAngle, 0));
            field = value;
        }
    }

    public static string GetPath(ChestType type) => "Chests/Chest_" + EnumUtil.NameOf(type);

    public Vector3 TemplateScale(float width, float height) => Vector3.One * (templateSize * height);

    public void Check(Action<string> report)
    {
        chestAnimator.ExpectParameters(report, SpawnTrigger, FillTrigger, FilledTrigger, OpenTrigger, EmptyTrigger);
        chestVFXAnimator?.ExpectParameters(report, EndTrigger);
    }

    /// <param name="chestStockFull">True if there is no free slot. The chest is then shown transparently.</param>
    public void Spawn(bool hideKeys, bool chestStockFull)
    {
        if (chestStockFull || !string.IsNullOrWhiteSpace(chestDropAudioEvent))
            AudioSystem.PostEvent(chestStockFull ? "UI_GHOST_CHEST_DROP" : chestDropAudioEvent);
        if (hideKeys)
            HideKeys();
        chestAnimator.SetTrigger(SpawnTrigger);
    }

    /// <summary>Plays the animation of the chest being filled, after it has landed.</summary>
    public void StartFilling() => chestAnimator.SetTrigger(FillTrigger);

    public void FinishFilling() => chestAnimator.SetTrigger(FilledTrigger);

    public void OpenChest()
    {
        AudioSystem.PostEvent("UI_OPENCHEST_CHEST_OPENED");
        chestAnimator.SetTrigger(OpenTrigger);
        HideKeys();
    }

    /// <summary>Tips the open chest over.</summary>
    public void EmptyOut()
    {
        chestAnimator.SetTrigger(EmptyTrigger);
        HideKeys();
    }

    public void ShowKeys() => keys.ForEach(static key => key.EngineEnabled = true);

    public void HideKeys() => keys.ForEach(static key => key.EngineEnabled = false);

    /// <summary>Hides the chest itself, while its light stays visible.</summary>
    public void HideChestOnOpen()
    {
        chestMesh?.SceneObject.Active = false;
        keys.ForEach(static key => key.SceneObject.Active = false);
    }

    public void SetLightmap()
    {
        if (GetComponent<LightmapScript>() is { } lightmap)
            lightmap.SetLightmap();
        else
            EngineLog.Error("No LightmapScript attached!");
    }

    /// <summary>Shrinks the chest until it disappears.</summary>
    public void FadeOut(float duration, Action? callback)
    {
        var scale = Transform.LocalScale;
        AddAnimation01(part => Transform.LocalScale = scale * (1 - part), duration, callback: callback);
    }

    /// <summary>Closes the chest and removes its light.</summary>
    public void Reset()
    {
        ChestVFX?.Active = false;
        chestSceneObject.Active = false;
        chestSceneObject.Active = true;
    }
}
