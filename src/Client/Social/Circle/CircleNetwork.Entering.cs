using System.Threading.Tasks;

namespace Gloamcraft.Client;

// The functions for the sign-in dialog. They run in the background, because proving the password takes time.
public sealed partial class CircleNetwork
{
    private CircleClient? door;

    public void Enter(string name, string password, string word, bool mayCreate, Action<CircleAnswer> answer) => Await(
        door => door.Enter(name, password, word, mayCreate),
        entered =>
        {
            if (entered.Member is { } member)
                Member = new Membership(member.Id, member.Name, member.Token, member.HasGivenWord ? word : "");
            answer(entered.Answer);
        });

    public void ChangeWord(string word, Action<CircleAnswer> answer)
    {
        var token = Member.Token;
        Await(
            door => door.ChangeWord(word, token),
            result =>
            {
                if (result == CircleAnswer.Done)
                    Member = Member with { Word = word };
                answer(result);
            });
    }

    private void Await<T>(Func<CircleClient, Task<T>> work, Action<T> onMainThread)
    {
        if (door?.Leads(Settings) != true)
            door = new CircleClient(Settings.Address, Settings.Id);
        Task.Run(() => work(door))
            .ContinueWith(done => MainThreadInvoker.Invoke(() => onMainThread(done.Result)), TaskScheduler.Default);
    }
}
