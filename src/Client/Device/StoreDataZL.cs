namespace Gloamcraft.Client;

/// <summary>The data of this game in the store.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(StoreData))]
public class StoreDataZL : StoreData
{
    public StoreDataZL() => AppId = "com.vorhale.gloamcraft";
}
