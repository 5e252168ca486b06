namespace Gloamcraft.Client;

/// <summary>Two buttons that open and close a panel with quick chat messages.</summary>
public class InBattleChatController : NGroup
{
    private const float FadeDuration = 0.4f;

    [Authored(Required = true)] private NComponent openChatButton;
    [Authored(Required = true)] private NComponent closeChatButton;
    [Authored(Required = true)] private NGroup messageSelectionGroup;

    public void OnOpenChatButtonClick() =>
        FadeAnimator.FadeIn(messageSelectionGroup, FadeDuration,
            callback: () => messageSelectionGroup.Enabled = closeChatButton.Enabled = true);

    public void OnCloseChatButtonClick() =>
        FadeAnimator.FadeOut(messageSelectionGroup, FadeDuration, callback: () => messageSelectionGroup.Enabled = false);

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(openChatButton, MouseEvents.OnClick, OnOpenChatButtonClick);
        SafeSubscribe(closeChatButton, MouseEvents.OnClick, OnCloseChatButtonClick);
        messageSelectionGroup.Enabled = closeChatButton.Enabled = false;
        messageSelectionGroup.Alpha = 0f;
    }
}
