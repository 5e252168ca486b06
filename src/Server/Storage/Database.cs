using System.Data;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Gloamcraft.Server;

/// <summary>
/// The database of all servers. Each change is written to the disk before the call returns, so it survives a crash.
/// </summary>
internal sealed class Database : IDisposable
{
    private const string Tables = """
        CREATE TABLE IF NOT EXISTS migrations (feature TEXT PRIMARY KEY, done INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
        """;

    private const int SecondsToWaitForFile = 1;
    private const int FileIsBusy = 5, MayNotWrite = 8, DeviceFails = 10;
    private const int FileIsMalformed = 11, DiskIsFull = 13, FileIsNoDatabase = 26;

    private readonly string file;
    private readonly SqliteConnection connection;

    /// <param name="file">The path of the file. If it is empty, the database is in memory.</param>
    public Database(string file)
    {
        this.file = file;
        // SQLite would take an empty file for a new database, and delete the write-ahead log beside it.
        if (file.Length > 0 && new FileInfo(file) is { Exists: true, Length: 0 })
            throw Damaged(file);
        connection = Connect(file.Length == 0 ? ":memory:" : file);
        try
        {
            if (file.Length > 0 && !File.Exists(file))
                Create(file);
            if (file.Length > 0)
                KeepForOwner(file);
            Open();
        }
        catch (SqliteException error)
        {
            connection.Dispose();
            throw error.SqliteErrorCode switch
            {
                FileIsBusy => new IOException(
                    $"The database '{file}' is in use: the game or a server with it is already running.", error),
                FileIsMalformed or FileIsNoDatabase => Damaged(file, error),
                _ when WhyNotSaved(error) is { } reason => new IOException(reason, error),
                _ => new IOException($"The database '{file}' cannot be read: {error.Message}", error),
            };
        }
    }

    /// <summary>
    /// Explains to the operator why the disk did not accept a change. Returns null if the error has another cause.
    /// </summary>
    public string? WhyNotSaved(SqliteException error) => error.SqliteErrorCode switch
    {
        DiskIsFull => $"The disk of the database '{file}' is full.",
        MayNotWrite => $"The database '{file}' is read-only.",
        DeviceFails => $"The database '{file}' cannot be written: the disk may be full or failing.",
        _ => null,
    };

    /// <summary>The lock for the game world's state. It also gives exclusive access to the database.</summary>
    public object Gate => connection;

    /// <summary>Returns the number of changed rows.</summary>
    public int Execute(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (connection)
        {
            using var command = Prepare(statement, values);
            return command.ExecuteNonQuery();
        }
    }

    /// <summary>Returns the id of the new row.</summary>
    public long Insert(string statement, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (connection)
        {
            Execute(statement, values);
            using var command = Prepare("SELECT last_insert_rowid()", []);
            return (long)command.ExecuteScalar()!;
        }
    }

    public List<T> Read<T>(string query, Func<SqliteDataReader, T> row, params ReadOnlySpan<(string Name, object Value)> values)
    {
        lock (connection)
        {
            using var command = Prepare(query, values);
            using var reader = command.ExecuteReader();
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(row(reader));
            return rows;
        }
    }

    /// <summary>Returns random bytes, which are created once for each name.</summary>
    public byte[] Secret(string name)
    {
        Execute("INSERT OR IGNORE INTO secrets (name, value) VALUES ($name, $value)", ("name", name),
            ("value", RandomNumberGenerator.GetBytes(32)));
        return Read("SELECT value FROM secrets WHERE name = $name", row => (byte[])row[0], ("name", name))[0];
    }

    /// <summary>Begins a database transaction. Hold <see cref="Gate"/> until it ends.</summary>
    public SqliteTransaction Begin() => connection.BeginTransaction();

    /// <summary>Runs the feature's migrations that this database has not had yet.</summary>
    public void Migrate(string feature, string[] steps)
    {
        var done = Read("SELECT done FROM migrations WHERE feature = $feature", row => row.GetInt32(0), ("feature", feature))
            .SingleOrDefault();
        if (done > steps.Length)
            throw new IOException("The database was saved by a newer version of the game.");
        foreach (var step in steps[done..])
            Execute(step);
        if (done < steps.Length)
            Execute("REPLACE INTO migrations VALUES ($feature, $done)", ("feature", feature), ("done", steps.Length));
    }

    public void Dispose()
    {
        lock (connection)
        {
            try
            {
                if (connection.State == ConnectionState.Open)
                    DatabaseChecksum.Put(this);
            }
            catch (SqliteException)
            {
                // If the disk is full, the file stays without a checksum, as after a crash. Its data is complete.
            }
            connection.Dispose();
        }
    }

    private static IOException Damaged(string file, Exception? cause = null) => new(
        $"The database '{file}' is damaged. It was not changed. Restore a backup, or move the file away to start without data.",
        cause);

    private static SqliteConnection Connect(string file) => new(new SqliteConnectionStringBuilder
    {
        DataSource = file,
        Pooling = false,
        DefaultTimeout = SecondsToWaitForFile,
    }.ToString());

    /// <summary>
    /// Creates the file under a temporary name and renames it when its first tables exist. If the start is interrupted or the
    /// disk is full, there would otherwise be an empty file, which would be reported as damaged.
    /// </summary>
    private static void Create(string file)
    {
        var draft = file + ".new";
        File.Delete(draft);
        KeepForOwner(draft);
        using (var connection = Connect(draft))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            // Run the statements separately: if one returns rows, SQLite does not report errors in those after it.
            foreach (var statement in new[] { "PRAGMA journal_mode = OFF", Tables })
            {
                command.CommandText = statement;
                command.ExecuteNonQuery();
            }
        }
        // A log may be left from a database that was moved away. SQLite would apply it to the new one.
        File.Delete(file + "-wal");
        File.Move(draft, file);
    }

    /// <summary>Opens and checks the file. Nothing is written before the check succeeds.</summary>
    private void Open()
    {
        connection.Open();
        // A second server must not use the same file: each keeps players in memory and would overwrite the other's changes.
        Execute("PRAGMA locking_mode = EXCLUSIVE;");
        if (!DatabaseChecksum.IsUnbroken(this))
            throw new SqliteException("A check has failed.", FileIsMalformed);
        Execute(
            "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON; PRAGMA secure_delete = ON;");
        DatabaseChecksum.Remove(this);
        Execute(Tables);
    }

    /// <summary>
    /// Lets only the current user read the files, because they contain login data. SQLite gives the files that it creates beside
    /// the database the same permissions.
    /// </summary>
    private static void KeepForOwner(string file)
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        if (!File.Exists(file))
        {
            new FileStream(file,
                new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = owner }).Dispose();
        }
        foreach (var ending in new[] { "", "-wal", "-shm" })
        {
            if (File.Exists(file + ending))
                File.SetUnixFileMode(file + ending, owner);
        }
    }

    private SqliteCommand Prepare(string statement, ReadOnlySpan<(string Name, object Value)> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = statement;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue("$" + name, value);
        return command;
    }
}
