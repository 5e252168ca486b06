namespace Gloamcraft.Server;

/// <summary>
/// Everybody whom others have asked for lately. To unpack a player takes long, and nobody else is served meanwhile. Guarded by
/// the world's lock.
/// </summary>
internal sealed class PublicProfileCache : Feature, IListener<AccountDeleted>
{
    private readonly Dictionary<long, PublicProfile> known = [];

    public PublicProfile? Find(long id)
    {
        if (known.TryGetValue(id, out var person))
            return person;
        if (PlayerRow.Read(Server.Database, id) is not { } row)
            return null;
        if (known.Count >= Limits.KnownPeople)
            known.Clear();
        return known[id] = new PublicProfile(row.State.userInfo!, row.Record<GuildAffairs>());
    }

    /// <summary>The player has changed.</summary>
    public void Forget(long id) => known.Remove(id);

    public void Hear(AccountDeleted deleted) => Forget(deleted.Player.Id);
}
