using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>What the server has to tell its players. Clients never read it: they get a feed.</summary>
public class NewsSettings : BaseMechanicsSettings
{
    public List<Post> Posts = [];

    public class Post
    {
        public int FromLevel = 1;

        /// <summary>
        /// Its texts are keys, and its picture lies below the address of the content. Never give an id away twice: statuses
        /// are kept by it.
        /// </summary>
        public Mail Mail = new();
    }
}
