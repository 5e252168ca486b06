namespace Gloamcraft.Game;

/// <summary>Which bundles and raw files come with the program. The others are downloaded.</summary>
internal enum Embedding
{
    None,

    /// <summary>What the first battles need.</summary>
    First,
    All,
}
