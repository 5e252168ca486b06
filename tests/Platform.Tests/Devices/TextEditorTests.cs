namespace Gloamcraft.Platform.Tests;

public sealed class TextEditorTests
{
    private const string Family = "👨‍👩‍👧", Accented = "e\u0323\u0302";

    /// <summary>
    /// The characters stand for keys: &lt; &gt; for the arrows, { } for moving by words, ^ $ for Home and End, x for Delete, b
    /// for Backspace. Shift is held between ( and ).
    /// </summary>
    [Theory]
    [InlineData("abc", "<<x", "a|c")]
    [InlineData("abc", "^b", "|abc")]
    [InlineData("abc", "^>b$", "bc|")]
    [InlineData("a" + Accented + Family, "<<b", "|" + Accented + Family)]
    [InlineData("a" + Accented + Family, "b", "a" + Accented + "|")]
    [InlineData("a" + Accented + Family, "^>x", "a|" + Family)]
    [InlineData("one two, three", "{{", "one |two, three")]
    [InlineData("one two, three", "^}}", "one two|, three")]
    [InlineData("one two", "(<<<)", "one [|two]")]
    [InlineData("one two", "(<<<)<", "one |two")]
    [InlineData("one two", "(<<<)>", "one two|")]
    [InlineData("one two", "(<<<)b", "one |")]
    [InlineData("one two", "(^)x", "|")]
    [InlineData("one two", "^(})", "[one|] two")]
    public void Keys_move_select_and_erase_whole_characters(string text, string keys, string expected)
    {
        using var host = TestHost.Start();
        var keyboard = OnScreenKeyboard.Open(text);
        foreach (var key in keys)
            Press(host, key);
        Assert.Equal(expected, Show(keyboard.Editor));
        keyboard.Active = false;
    }

    [Fact]
    public void Text_can_be_copied_cut_and_pasted()
    {
        using var host = TestHost.Start();
        var keyboard = OnScreenKeyboard.Open("one two");
        foreach (var key in "(<<<)")
            Press(host, key);
        Command(host, KeyCode.C);
        Assert.Equal("two", Services.Clipboard.Text);
        Command(host, KeyCode.A);
        Command(host, KeyCode.X);
        Assert.Equal(("", "one two"), (keyboard.Text, Services.Clipboard.Text));
        // Copying without a selection does not change the clipboard.
        Command(host, KeyCode.C);
        Command(host, KeyCode.V);
        Press(host, '^');
        Services.Clipboard.Text = "a\r\ne\u0301\u0007\uFFFE ";
        Command(host, KeyCode.V);
        Assert.Equal("a \u00e9 |one two", Show(keyboard.Editor));
        keyboard.Active = false;
    }

    [Fact]
    public void Undo_and_redo_work_word_by_word()
    {
        using var host = TestHost.Start();
        var keyboard = OnScreenKeyboard.Open("");
        foreach (var character in "one two😀".EnumerateRunes())
            host.Type(character.ToString());
        host.Type("\b");
        host.Type("\b");
        List<string> seen = [];
        for (var step = 0; step < 4; step++)
        {
            Command(host, KeyCode.Z);
            seen.Add(keyboard.Text);
        }
        Command(host, KeyCode.Y);
        seen.Add(keyboard.Text);
        Assert.Equal(["one two😀", "one ", "", "", "one "], seen);
        host.Type("x");
        Command(host, KeyCode.Y);
        Assert.Equal("one x", keyboard.Text);
        keyboard.Active = false;
    }

    [Fact]
    public void Text_at_its_maximum_length_accepts_no_more_and_loses_nothing()
    {
        var editor = new TextEditor("abcd") { MaximumLength = 6, Accepts = character => character != '!' };
        editor.MoveTo(1);
        editor.Insert("!x!" + Family);
        Assert.Equal("ax|bcd", Show(editor));
        editor.Insert("yz");
        Assert.Equal("axy|bcd", Show(editor));
        editor.SelectAll();
        editor.Insert("1234567");
        Assert.Equal("123456|", Show(editor));
    }

    [Theory]
    [InlineData("one two, three", 5, "one [two|], three")]
    [InlineData("one two", 7, "one [two|]")]
    [InlineData("a  b", 2, "a[  |]b")]
    [InlineData("", 0, "|")]
    public void Word_is_selected_from_any_position_in_it(string text, int index, string expected)
    {
        var editor = new TextEditor(text);
        editor.SelectWordAt(index);
        Assert.Equal(expected, Show(editor));
    }

    [Fact]
    public void Text_and_keys_of_one_frame_keep_their_order()
    {
        using var host = TestHost.Start();
        var keyboard = OnScreenKeyboard.Open("");
        Input.ReportText("ac");
        Input.ReportKey(KeyCode.Left, true);
        Input.ReportRepeat(KeyCode.Left);
        Input.ReportText("b");
        host.Step();
        Assert.Equal("b|ac", Show(keyboard.Editor));
        keyboard.Active = false;
    }

    private static string Show(TextEditor editor)
    {
        var text = editor.Text.Insert(editor.Caret, "|");
        if (editor.Caret == editor.Anchor)
            return text;
        return editor.Caret < editor.Anchor
            ? text.Insert(editor.Anchor + 1, "]").Insert(editor.Caret, "[")
            : text.Insert(editor.Caret + 1, "]").Insert(editor.Anchor, "[");
    }

    private static void Command(TestHost host, KeyCode key)
    {
        Input.ReportKey(KeyCode.LeftControl, true);
        host.Press(key);
        Input.ReportKey(KeyCode.LeftControl, false);
    }

    private static void Press(TestHost host, char key)
    {
        if (key is '(' or ')')
            Input.ReportKey(KeyCode.LeftShift, key == '(');
        else if (key == 'b')
            host.Type("\b");
        else if (key is '{' or '}')
            Command(host, key == '{' ? KeyCode.Left : KeyCode.Right);
        else
            host.Press(CodeOf(key));
    }

    private static KeyCode CodeOf(char key) => key switch
    {
        '<' => KeyCode.Left,
        '>' => KeyCode.Right,
        '^' => KeyCode.Home,
        '$' => KeyCode.End,
        _ => KeyCode.Delete,
    };
}
