namespace Gloamcraft.BattleView;

/// <summary>Plays three clips in sequence: a start clip, a clip that loops until it is ended, and an end clip.</summary>
public sealed class StartLoopEndAnimation(ClipPlayer player, Clip start, Clip loop, Clip end)
{
    private Stage stage;

    private enum Stage
    {
        NotPlaying,
        Start,
        Loop,
        End,
        WaitingForEnd,
    }

    public bool IsPlaying => stage != Stage.NotPlaying;

    public void Reset() => stage = Stage.NotPlaying;

    public void SetEndTrigger()
    {
        if (stage != Stage.WaitingForEnd)
            stage = Stage.End;
    }

    /// <summary>Called once per frame.</summary>
    public void Progress() => stage = stage switch
    {
        Stage.NotPlaying => Play(start, Stage.Start),
        Stage.Start when !player.IsPlaying(start) => Play(loop, Stage.Loop),
        Stage.Loop when !player.IsPlaying(loop) => Play(loop, Stage.Loop),
        Stage.End when !player.IsPlaying(end) => Play(end, Stage.WaitingForEnd),
        Stage.WaitingForEnd when !player.IsPlaying(end) => Stage.NotPlaying,
        _ => stage,
    };

    private Stage Play(Clip clip, Stage next)
    {
        player[clip].Loops = next == Stage.Loop;
        player.Play(clip);
        return next;
    }
}
