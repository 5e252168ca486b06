namespace Gloamcraft.Client;

/// <summary>Warns that VIP will end soon.</summary>
[Shell]
public class VipIsAboutToExpireWidget : UserInfoRenderer;
