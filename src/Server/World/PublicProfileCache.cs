namespace Gloamcraft.Server;

/// <summary>
/// Caches the profiles that were requested lately. Deserialising a player is slow, and happens under the world's lock. The same
/// lock guards the cache.
/// </summary>
[StoredAs("PublicProfileCache")]
internal sealed class PublicProfileCache : Feature, IListener<AccountDeleted>
{
    private readonly Dictionary<long, PublicProfile> known = [];

    public PublicProfile? Find(long id)
    {
        if (known.TryGetValue(id, out var person))
            return person;
        if (PlayerRow.Read(Server.Database, id) is not { } row)
            return null;
        if (known.Count >= Limits.CachedProfiles)
            known.Clear();
        return known[id] = new PublicProfile(row.State.userInfo!, row.Record<GuildAffairs>());
    }

    /// <summary>Removes a player who has changed.</summary>
    public void Forget(long id) => known.Remove(id);

    public void Handle(AccountDeleted deleted) => Forget(deleted.Player.Id);
}
