namespace Gloamcraft.Client;

/// <summary>The wizard screen of the main menu. It is defined entirely by its template.</summary>
public class WizardTvController : MenuScreenController;
