using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>The news that the server sends. Clients do not read this record; they receive a news feed.</summary>
public class NewsSettings : BaseMechanicsSettings
{
    public List<Post> Posts = [];

    public class Post
    {
        public int FromLevel = 1;

        /// <summary>
        /// The texts are localization keys, and the picture is a path relative to the content address. Never reuse an id,
        /// because each player's read status is stored by id.
        /// </summary>
        public Mail Mail = new();
    }
}
