namespace Gloamcraft.Client;

/// <summary>
/// Shows the chest that the player has won. It is pale if there is no free slot for it. Its data is the result of the battle.
/// </summary>
public sealed class BattleEndedChestRenderer : NRenderer
{
    [Authored(Required = true)] private NComponent6D chestHolder;
    [Authored] private float normalChestAlpha = 1;
    [Authored] private float stockFullChestAlpha = 0.5f;

    public Chest3D? Chest3D { get; private set; }

    private bool IsStockFull => Data is BattleEndArgs { ChestStockFull: true };

    public void SpawnChest()
    {
        if (Chest3D is not { } chest)
            return;
        chest.SceneObject.Active = true;
        chest.ChestVFX?.Active = false;
        chest.Spawn(false, IsStockFull);
    }

    /// <summary>Starts the glow and its sound, which continues until the cell is destroyed.</summary>
    public void FillChestWithSoul()
    {
        Chest3D?.StartFilling();
        Chest3D?.ChestVFX?.Active = true;
        AudioSystem.PostEvent("UI_BATTLEENDED_SCREEN_VICTORY_CHEST_GLOW_START");
    }

    public void SetChestRotation(Vector3 degrees) =>
        Chest3D?.ChestSceneObject.Transform.LocalRotation = Quaternion.FromAngles(degrees);

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not BattleEndArgs { Chest: { } won })
            return;
        Chest3D = chestHolder.InstantiateTemplate<Chest3D>(Chest3D.GetPath(won.type));
        Chest3D?.SceneObject.Active = false;
        chestHolder.Alpha = IsStockFull ? stockFullChestAlpha : normalChestAlpha;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        AudioSystem.PostEvent("UI_BATTLEENDED_SCREEN_VICTORY_CHEST_GLOW_END");
    }
}
