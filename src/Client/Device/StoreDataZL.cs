namespace Gloamcraft.Client;

/// <summary>This game in the store.</summary>
public class StoreDataZL : StoreData
{
    public StoreDataZL() => AppId = "com.vorhale.gloamcraft";
}
