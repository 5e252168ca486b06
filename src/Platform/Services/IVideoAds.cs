namespace Gloamcraft.Platform;

/// <summary>Films that pay the player for watching.</summary>
public interface IVideoAds
{
    bool IsAvailable { get; }

    /// <summary>Answers whether it was watched to its end.</summary>
    void Show(Action<bool> answer);
}

internal sealed class NoVideoAds : IVideoAds
{
    public bool IsAvailable => false;

    public void Show(Action<bool> answer) => answer(false);
}
