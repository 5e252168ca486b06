namespace Gloamcraft.Client;

/// <summary>The main menu's wizard screen. All that it shows is its template.</summary>
public class WizardTvController : MenuScreenController;
