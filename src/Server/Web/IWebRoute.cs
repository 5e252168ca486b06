namespace Gloamcraft.Server;

/// <summary>
/// A feature that answers over HTTP. It is called outside any transaction, and begins its own where it needs one.
/// </summary>
internal interface IWebRoute
{
    int LongestBody => Limits.BytesOfWebBody;

    bool Serves(string path);

    WebAnswer Answer(WebCall call);

    /// <summary>Work that takes its time gets a thread of its own, so that nobody else waits for it.</summary>
    bool IsSlow(WebCall call) => false;

    /// <summary>The code by which <see cref="FaultInjector"/> know the call.</summary>
    int StepOf(WebCall call) => 0;
}
