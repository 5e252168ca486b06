/*
 * Holds the chat's text colours for automatic messages, user names and queue notices.
 */
namespace Gloamcraft.Battle;

public partial class ChatMechanicsSettings : BaseMechanicsSettings
{
    public Color AutomaticMessageColor;
    public Color UserNameColor;
    public Color WaitingInQueueColor;
    public Color LeftTheQueueColor;
}
