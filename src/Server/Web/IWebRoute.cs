namespace Gloamcraft.Server;

/// <summary>
/// A feature that answers over HTTP. It is called outside any transaction, and begins its own where it needs one.
/// </summary>
internal interface IWebRoute
{
    int LongestBody => Limits.BytesOfWebBody;

    bool Serves(string path);

    WebAnswer Answer(WebCall call);

    /// <summary>The code by which <see cref="Mishaps"/> know the call.</summary>
    int StepOf(WebCall call) => 0;
}
