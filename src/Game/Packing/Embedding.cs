namespace Gloamcraft.Game;

/// <summary>Specifies which bundles and raw files are included in the program. All others are downloaded.</summary>
internal enum Embedding
{
    None,

    /// <summary>The files that the first battles need.</summary>
    First,
    All,
}
