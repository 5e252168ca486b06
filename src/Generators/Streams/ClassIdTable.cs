using System;
using System.Collections.Generic;
using Microsoft.CodeAnalysis.Text;

namespace Gloamcraft.Generators;

/// <summary>A line of an .ids file.</summary>
internal sealed class ClassIdRow
{
    public int? Id;
    public string DumpName = "";
    public bool Bare;
    public bool Abstract;

    /// <summary>The name of the class with its type parameters, such as <c>Spell&lt;T&gt;</c>.</summary>
    public string ClassName => DumpName.Substring(DumpName.LastIndexOf('.') + 1);
}

/// <summary>An .ids file, which assigns a number and a name in dumps to each class.</summary>
internal sealed class ClassIdTable
{
    public readonly List<ClassIdRow> Rows = new();
    public readonly Dictionary<string, ClassIdRow> ByClass = new();

    public static ClassIdTable Parse(SourceText text)
    {
        var table = new ClassIdTable();
        foreach (var line in text.Lines)
        {
            var parts = line.ToString().Split(new[] { ' ' }, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length < 2 || parts[0][0] == '#')
                continue;
            var row = new ClassIdRow
            {
                Id = parts[0] == "=" ? null : int.Parse(parts[0]),
                DumpName = parts[1],
                Bare = parts.Length > 2 && parts[2] == "bare",
                Abstract = parts.Length > 2 && parts[2] == "abstract",
            };
            table.Rows.Add(row);
            table.ByClass[row.ClassName] = row;
        }
        return table;
    }
}
