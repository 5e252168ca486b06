/*
 * Builds a SchemaFile from schema text by recursive descent. Next reads one token into a shared
 * field; Statement and the methods for messages, enumerations and fields branch on it and move on
 * through Take and Expect. A method for a declaration starts while its keyword is still current
 * and ends on the token after the declaration. The first token that does not fit throws a
 * SchemaException with the current line. Type names are only stored here, since Schema.Resolve
 * looks them up later.
 */
using System.Globalization;

namespace Gloamcraft.Generators;

/// <summary>Parses a schema file. It supports the part of the Protocol Buffers language that messages need.</summary>
internal sealed class SchemaParser
{
    private readonly SchemaFile file;
    private readonly string text;
    private int position;
    private int line = 1;
    /// <summary>
    /// The token to be handled next, empty once the text has ended. Parse calls Next once to fill
    /// it before the first statement.
    /// </summary>
    private string token = "";

    private SchemaParser(SchemaFile file, string text)
    {
        this.file = file;
        this.text = text;
    }

    public static SchemaFile Parse(string path, string name, string text)
    {
        var file = new SchemaFile { Path = path, Name = name };
        var parser = new SchemaParser(file, text);
        parser.Next();
        while (parser.token.Length > 0)
            parser.Statement();
        return file;
    }

    private void Statement()
    {
        switch (token)
        {
            case "message":
                file.Types.Add(Message(null));
                break;
            case "enum":
                file.Types.Add(Enum(null));
                break;
            case "package":
                Next();
                file.Package = Take();
                Expect(";");
                break;
            case "option":
                Next();
                var name = "";
                // Parentheses are tokens of their own, so "(omit_defaults)" is put together from
                // three of them.
                while (token != "=" && token.Length > 0)
                    name += Take();
                Expect("=");
                if (name == "(omit_defaults)")
                    file.OmitDefaults = token == "true";
                Next();
                Expect(";");
                break;
            case "syntax":
            case "import":
                while (token != ";" && token.Length > 0)
                    Next();
                Expect(";");
                break;
            case "extend":
                // Only the project's own options are declared this way, and the parser already knows them.
                while (token != "}" && token.Length > 0)
                    Next();
                Expect("}");
                break;
            default:
                throw Error($"\"{token}\" starts no declaration");
        }
    }

    private SchemaMessage Message(SchemaMessage? outer)
    {
        Next();
        // Initializers run in the order written. Line is read while the name is still the current
        // token; after Take it could already be the line of the brace.
        var message = new SchemaMessage { File = file, Outer = outer, Line = line, Name = Take() };
        Expect("{");
        // At the end of the text the token is empty and reaches the default case, so an unclosed
        // message ends in an error and not in an endless loop.
        while (token != "}")
        {
            switch (token)
            {
                case "message":
                    message.Nested.Add(Message(message));
                    break;
                case "enum":
                    message.Nested.Add(Enum(message));
                    break;
                case "optional":
                    message.Fields.Add(Field(FieldLabel.Optional));
                    break;
                case "required":
                    message.Fields.Add(Field(FieldLabel.Required));
                    break;
                case "repeated":
                    message.Fields.Add(Field(FieldLabel.Repeated));
                    break;
                default:
                    throw Error($"\"{token}\" starts no field");
            }
        }
        Expect("}");
        return message;
    }

    private SchemaField Field(FieldLabel label)
    {
        Next();
        // Each Take moves on by one token, so the type has to be taken before the name.
        var field = new SchemaField { Label = label, Line = line, TypeName = Take(), Name = Take() };
        Expect("=");
        field.Number = Number();
        // The default is the one option accepted in brackets; it is kept as text.
        if (token == "[")
        {
            Next();
            Expect("default");
            Expect("=");
            field.Default = Take();
            Expect("]");
        }
        Expect(";");
        return field;
    }

    private SchemaEnum Enum(SchemaMessage? outer)
    {
        Next();
        var result = new SchemaEnum { File = file, Outer = outer, Line = line, Name = Take() };
        Expect("{");
        while (token != "}")
        {
            var name = Take();
            Expect("=");
            result.Members.Add((name, Number()));
            Expect(";");
        }
        Expect("}");
        return result;
    }

    /// <summary>
    /// Take in the condition consumes the token, but only once it has parsed; on failure the token
    /// is still there for the error. A leading sign is allowed, while 0x10 and 2147483648 are
    /// refused.
    /// </summary>
    private int Number() =>
        int.TryParse(token, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && Take() != ""
            ? number
            : throw Error($"\"{token}\" is no number");

    private string Take()
    {
        var taken = token;
        if (taken.Length == 0)
            throw Error("the file ends too early");
        Next();
        return taken;
    }

    private void Expect(string expected)
    {
        if (token != expected)
            throw Error($"\"{expected}\" expected, not \"{token}\"");
        Next();
    }

    private SchemaException Error(string message) => new(file, line, message);

    private void Next()
    {
        SkipBlanks();
        var start = position;
        if (position < text.Length)
        {
            if (text[position] == '"')
            {
                // The first step leaves the opening quote, which would otherwise end the loop at
                // once. The quotes stay part of the token, so a semicolon inside them does not end
                // an import.
                do
                    position++;
                while (position < text.Length && text[position] != '"');
                position++;
            }
            else if (!IsWord(text[position]))
            {
                position++;
            }
            else
            {
                while (position < text.Length && IsWord(text[position]))
                    position++;
            }
        }
        token = text.Substring(start, System.Math.Min(position, text.Length) - start);
    }

    private void SkipBlanks()
    {
        for (; position < text.Length; position++)
        {
            if (text[position] == '\n')
            {
                line++;
            }
            else if (text[position] == '/' && position + 1 < text.Length && text[position + 1] == '/')
            {
                // Stops one character short of the line break, so that the outer loop meets the
                // break next and counts the line.
                while (position + 1 < text.Length && text[position + 1] != '\n')
                    position++;
            }
            else if (!char.IsWhiteSpace(text[position]))
            {
                return;
            }
        }
    }

    /// <summary>
    /// With the dot and the minus, gloamcraft.chat, 1.5 and -1 are one token each.
    /// </summary>
    private static bool IsWord(char c) => char.IsLetterOrDigit(c) || c is '_' or '.' or '-';
}
