namespace Gloamcraft.Server;

/// <summary>
/// A feature that answers HTTP requests. It is called outside a transaction, and begins one itself if it needs one.
/// </summary>
internal interface IWebRoute
{
    int LongestBody => Limits.BytesOfWebBody;

    bool Serves(string path);

    WebAnswer Answer(WebCall call);

    /// <summary>Whether answering takes long. Such requests run in a background queue, so that others don't wait.</summary>
    bool IsSlow(WebCall call) => false;

    /// <summary>The code with which <see cref="FaultInjector"/> identifies the request.</summary>
    int StepOf(WebCall call) => 0;
}
