namespace Gloamcraft.Client;

/// <summary>This game in the store.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(StoreData))]
public class StoreDataZL : StoreData
{
    public StoreDataZL() => AppId = "com.vorhale.gloamcraft";
}
