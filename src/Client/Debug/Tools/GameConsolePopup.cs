using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Runs commands and shows their results with the newest on top. Enter runs the command, and Tab accepts the first
/// suggestion.
/// </summary>
public sealed class GameConsolePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Debug/GameConsolePopup";
    private const int MostSuggestions = 400;
    private const int LongestHistory = 6000;
    private const float LineHeight = 30;

    [Authored(Required = true)] private NTextField input;
    [Authored(Required = true)] private NLabel output;
    [Authored(Required = true)] private NDraggableContentHolder outputPanel;
    [Authored(Required = true)] private NScrollableList suggestions;
    [Authored(Required = true)] private NGroup submitButton;

    private List<CommandSuggestion> offered = [];

    private string Line => input.Text ?? "";

    public static GameConsolePopup Show()
    {
        // DeleteAllCameras may have deleted the GUI's camera.
        CameraBookkeeper.RequestCamera(GuiSettings.Instance.GuiLayer);
        var scope = new MenuScope();
        // A bare battleground has no GUI below the popups, and the backdrop would cover the console.
        if (NRoot.AllInstances.Any(root => root.PanelAddon?.depth < PanelDepths.Instance.PopupMinimum))
            scope.Backdrop();
        return scope.HideHeader().Open<GameConsolePopup>(TemplatePath);
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowSuggestions();
        FitScreen(FitOutput);
        Write("");
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(input, TextInputEvents.OnTextChanged, ShowSuggestions);
        SafeSubscribe(input, TextInputEvents.OnTextSubmitted, OnCommandSubmitted);
        SafeSubscribe(submitButton, MouseEvents.OnClick, OnCommandSubmitted);
        SafeSubscribe(suggestions, NBaseList.ItemRendererClicked, args =>
            Write(offered[((NBaseList.ItemRendererEventArgs)args).Index].Line));
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (input.InFocus && Input.TypedText.Contains('\t') && offered is [var first, ..])
            Write(first.Line);
    }

    private void ShowSuggestions()
    {
        offered = [.. DebugMenu.Commands.Suggest(Line).Take(MostSuggestions)];
        suggestions.DataProvider = offered.ConvertAll(suggestion => suggestion.Label);
    }

    /// <summary>The focus is removed and set again, because the keyboard has its own copy of the text.</summary>
    private void Write(string line)
    {
        input.InFocus = false;
        input.Text = line;
        input.InFocus = ReferenceEquals(PopupManager.Instance.TopPopupAddon, this);
    }

    private void OnCommandSubmitted()
    {
        var line = Line.Trim();
        var answer = DebugMenu.Commands.Run(line);
        // The command may have closed the console.
        if (!this.Alive())
            return;
        if (DefaultCommands.IsUIHidden)
        {
            // The console's backdrop would stay visible. Removing it shows the screen behind it, which is therefore hidden again.
            Dispose(animated: false);
            DefaultCommands.HideUI();
            return;
        }
        if (line.Length > 0)
        {
            var history = $"> {line}\n{answer}".TrimEnd() + "\n\n" + output.Label!.Text;
            output.Label!.Text = history.Shorten(LongestHistory);
            FitOutput();
        }
        Write("");
    }

    private void FitOutput()
    {
        // A label only measures text that fits into it, so it gets the maximum height first.
        output.Height = LongestHistory * LineHeight;
        output.Height = output.Label!.PrintedTextSize.y + LineHeight;
        outputPanel.ContentGroup!.Height = output.Height;
        outputPanel.ContentChanged(constrainMovement: true);
    }
}
