namespace Gloamcraft.Client;

/// <summary>A request to sign in that the dialog has to complete.</summary>
public sealed class CircleSignIn(ICircle circle, Action<NetworkAnswer> answer)
{
    private Action<NetworkAnswer>? answer = answer;

    public ICircle Circle => circle;

    /// <summary>If the attempt fails, the player can try again. See <see cref="ICircle.Enter"/>.</summary>
    public void Try(string name, string password, string word, bool mayCreate, Action<CircleAnswer> onAnswer) =>
        circle.Enter(name, password, word, mayCreate, result =>
        {
            onAnswer(result);
            if (result == CircleAnswer.Done)
                End(default);
        });

    public void Cancel() => End(NetworkAnswer.Cancelled);

    private void End(NetworkAnswer result)
    {
        var waiting = answer;
        answer = null;
        waiting?.Invoke(result);
    }
}
