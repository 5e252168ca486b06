using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A stored player. Each part is deserialised when it is first used, and saved if it has changed.</summary>
internal sealed class PlayerRow(long id, byte[] storedState, byte[] storedWallet, string storedRecords)
{
    private const string NoRecords = "{}";

    private WizardLoginResponse? state;
    private Wallet? wallet;
    private Dictionary<string, object>? records;

    /// <summary>Whether <see cref="Save"/> has written a change.</summary>
    public bool HasChanged { get; private set; }

    public WizardLoginResponse State => state ??= StoredRecord.Codec.Deserialize<WizardLoginResponse>(storedState);

    public Wallet Wallet => wallet ??= StoredRecord.Codec.Deserialize<Wallet>(storedWallet);

    public static PlayerRow? Read(Database database, long id) => database.Read(
        "SELECT state, wallet, records FROM players WHERE id = $id",
        row => new PlayerRow(id, (byte[])row[0], (byte[])row[1], row.GetString(2)), ("id", id)).SingleOrDefault();

    public static PlayerRow Insert(Database database, long id, string name)
    {
        database.Execute(
            "INSERT INTO players (id, name, rating, state, wallet) VALUES ($id, $name, 0, x'', x'')", ("id", id), ("name", name));
        return new PlayerRow(id, [], [], NoRecords) { State = { userInfo = new UserInfo { userId = id, name = name } } };
    }

    public T Record<T>() where T : class, new()
    {
        records ??= StoredRecord.Read<Dictionary<string, object>>(storedRecords);
        var name = StoredRecord.NameOf(typeof(T));
        return (T)(records[name] = records.GetValueOrDefault(name) switch
        {
            JsonElement packed => StoredRecord.Read<T>(packed),
            null => new T(),
            var unpacked => unpacked,
        });
    }

    /// <summary>Saves the player if anything has changed. Returns whether the wallet has changed.</summary>
    public bool Save(Database database)
    {
        var newState = state == null ? storedState : StoredRecord.Codec.Serialize(WithPresentDecks(state));
        var newWallet = wallet == null ? storedWallet : StoredRecord.Codec.Serialize(wallet);
        var newRecords = records == null ? storedRecords : StoredRecord.Write(records);
        var isWalletChanged = !newWallet.SequenceEqual(storedWallet);
        if (isWalletChanged || newRecords != storedRecords || !newState.SequenceEqual(storedState))
        {
            HasChanged = true;
            database.Execute(
                "UPDATE players SET name = $name, rating = $rating, state = $state, wallet = $wallet, records = $records "
                + "WHERE id = $id",
                ("id", id), ("name", State.userInfo!.name), ("rating", State.userInfo.rating),
                ("state", newState), ("wallet", newWallet), ("records", newRecords));
        }
        return isWalletChanged;
    }

    /// <summary>Copies the current level of each card from the collection into the decks.</summary>
    private static WizardLoginResponse WithPresentDecks(WizardLoginResponse state)
    {
        foreach (var deck in state.wizards.Append(state.userInfo!.activeWizard).OfType<UserWizardInfo>()
            .Select(wizard => wizard.cards))
        {
            for (var i = 0; i < deck.Count; i++)
                deck[i] = state.cards.Find(card => card.spellType == deck[i].spellType) ?? deck[i];
        }
        return state;
    }
}
