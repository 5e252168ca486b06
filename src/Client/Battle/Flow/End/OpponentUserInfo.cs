using System.Collections;

namespace Gloamcraft.Client;

/// <summary>Shows the opponent of a finished battle, and the trophies that the player won or lost.</summary>
public sealed class OpponentUserInfo : UserInfoGroup
{
    private const float CountDuration = 0.325f;

    [Authored(Required = true)] private NComponent xpGainLabel;

    /// <summary>Selects the sounds while a number is counted up.</summary>
    public enum XpLabelAnimationType { Default, VipBonus, FirstWinOfDay }

    public void SetReward(BattleEndArgs result)
    {
        Data = result.OpponentUserInfo;
        if (BattleMaster.Instance.OpponentPlayer is { } opponent)
            Avatar?.ShowFace(AvatarUtils.FaceOf(opponent.Data.WizardType, left: false));
        SetXpAmount(result.RealRatingDiff);
        xpGainLabel.Alpha = 0;
    }

    public IEnumerator AnimateRatingReward(BattleEndArgs result)
    {
        AudioSystem.PostEvent("UI_CLAIMSOUL_SEQUENCE_CARD_APPEAR");
        AudioSystem.PostEvent("UI_REWARDSEQUENCE_PORTRAIT_APPEAR");
        FadeAnimator.FadeIn(this, 0.4f);
        // A gain is counted up, and a loss is shown directly. After overtime the regular value is shown first and then changes
        // to the final one.
        var regular = result.PotentialRatingDiff;
        yield return AnimateRatingLabel(
            result.WasOvertime || regular < 1 ? regular : 0, result.RealRatingDiff, XpLabelAnimationType.Default);
    }

    public IEnumerator AnimateRatingLabel(int from, int to, XpLabelAnimationType type)
    {
        var sounds = SoundsOf(type);
        SetXpAmount(from);
        if (from == 0 && to == 0)
        {
            FadeAnimator.FadeIn(xpGainLabel, 0.4f);
            yield break;
        }
        AudioSystem.PostEvent(sounds.Start);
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
                AudioSystem.PostEvent(sounds.Tick);
            }
            yield return null;
        }
        AudioSystem.PostEvent(sounds.End);
    }

    private static (string Start, string Tick, string End) SoundsOf(XpLabelAnimationType type)
    {
        if (type == XpLabelAnimationType.VipBonus)
            return ("UI_VIP_CHEST_BONUS_COUNT_START", "UI_VIP_CHEST_BONUS_TICK", "UI_VIP_CHEST_BONUS_COUNT_END");
        var count = type == XpLabelAnimationType.FirstWinOfDay
            ? "UI_BATTLEENDED_SCREEN_XP_FIRST_WIN_SEQUENCECOUNT_"
            : "UI_BATTLEENDED_SCREEN_XP_SEQUENCECOUNT_";
        return (count + "START", count + "TICK", count + "END");
    }

    private void SetXpAmount(int amount) => xpGainLabel.Label!.Text = StringUtil.ToStringWithSign(amount);
}
