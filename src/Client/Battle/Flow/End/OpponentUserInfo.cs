using System.Collections;

namespace Gloamcraft.Client;

/// <summary>The opponent of a battle that has ended, and the trophies won from him or lost to him.</summary>
public sealed class OpponentUserInfo : UserInfoGroup
{
    private const string CountSound = "UI_BATTLEENDED_SCREEN_XP_SEQUENCECOUNT_";
    private const float CountDuration = 0.325f;

    [Authored(Required = true)] private NComponent xpGainLabel;

    public void SetReward(BattleEndArgs result)
    {
        Data = result.OpponentUserInfo;
        SetXpAmount(result.RealRatingDiff);
        xpGainLabel.Alpha = 0;
    }

    public IEnumerator AnimateRatingReward(BattleEndArgs result)
    {
        AudioSystem.PostEvent("UI_CLAIMSOUL_SEQUENCE_CARD_APPEAR");
        AudioSystem.PostEvent("UI_REWARDSEQUENCE_PORTRAIT_APPEAR");
        FadeAnimator.FadeIn(this, 0.4f);
        // A gain counts up, a loss just stands there, and an overtime is seen to take its share of either.
        var regular = result.PotentialRatingDiff;
        yield return AnimateRatingLabel(result.WasOvertime || regular < 1 ? regular : 0, result.RealRatingDiff);
    }

    private IEnumerator AnimateRatingLabel(int from, int to)
    {
        SetXpAmount(from);
        if (from == 0 && to == 0)
        {
            FadeAnimator.FadeIn(xpGainLabel, 0.4f);
            yield break;
        }
        AudioSystem.PostEvent(CountSound + "START");
        FadeAnimator.FadeIn(xpGainLabel, 0.15f);
        yield return new WaitForSeconds(0.5f);
        float progress = 0;
        for (var shown = from; shown != to;)
        {
            progress = Math.Min(1, progress + Clock.FrameTime / CountDuration);
            var next = from + (int)(progress * (to - from));
            if (next != shown)
            {
                SetXpAmount(shown = next);
                AudioSystem.PostEvent(CountSound + "TICK");
            }
            yield return null;
        }
        AudioSystem.PostEvent(CountSound + "END");
    }

    private void SetXpAmount(int amount) => xpGainLabel.Label!.Text = StringUtil.ToStringWithSign(amount);
}
