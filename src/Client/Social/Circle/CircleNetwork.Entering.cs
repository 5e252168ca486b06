using System.Threading.Tasks;

namespace Gloamcraft.Client;

// The functions for the sign-in dialog. They run in the background, because proving the password takes time.
public sealed partial class CircleNetwork
{
    private CircleClient? client;

    public void Enter(string name, string password, string word, bool mayCreate, Action<CircleAnswer> answer) => Await(
        client => client.Enter(name, password, word, mayCreate),
        entered =>
        {
            if (entered.Member is { } member)
                Member = new Membership(member.Id, member.Name, member.Token, member.HasGivenWord ? word : "");
            answer(entered.Answer);
        },
        (CircleAnswer.Away, null));

    public void ChangeWord(string word, Action<CircleAnswer> answer)
    {
        var token = Member.Token;
        Await(
            client => client.ChangeWord(word, token),
            result =>
            {
                if (result == CircleAnswer.Done)
                    Member = Member with { Word = word };
                answer(result);
            },
            CircleAnswer.Away);
    }

    /// <param name="failure">The result if the work throws. Without one, the dialog would wait forever.</param>
    private void Await<T>(Func<CircleClient, Task<T>> work, Action<T> onMainThread, T failure)
    {
        if (client?.Leads(Settings) != true)
            client = new CircleClient(Settings.Address, Settings.Id);
        Task.Run(() => work(client)).ContinueWith(done =>
        {
            if (done.Exception is { } error)
                NLog.FatalError("The request to the circle failed.", error);
            var result = done.IsCompletedSuccessfully ? done.Result : failure;
            MainThreadInvoker.Invoke(() => onMainThread(result));
        }, TaskScheduler.Default);
    }
}
