using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Gloamcraft.Generators;

/// <summary>Generates the class that creates an empty object for a class id.</summary>
internal static class InstantiatorEmitter
{
    public static string Emit(string name, ClassIdTable table, List<INamedTypeSymbol> family)
    {
        var classes = family.ToLookup(StreamClassEmitter.ClassNameOf);
        var last = table.Rows.Max(r => r.Id ?? 0);
        var open = new List<string>();
        var code = CodeText.Generated()
            .Line("namespace Gloamcraft.Battle;")
            .Line()
            .Open($"public sealed partial class {name} : global::Gloamcraft.Base.SerializationClassInstantiator")
            .Open("public override void Instantiate(int classID, out global::Gloamcraft.Base.IReadableFromStream returnedClass)")
            .Line($"if (classID < 0 || classID == 1 || classID > {last})")
            .Under(
                "throw new global::System.IndexOutOfRangeException(\"Requested class id is not supported: \" + "
                + "classID.ToString(global::System.Globalization.CultureInfo.InvariantCulture));")
            .Open("returnedClass = classID switch");
        foreach (var row in table.Rows.Where(r => r.Id != null))
        {
            var type = classes[row.ClassName].FirstOrDefault();
            if (type == null)
                open.Add(row.ClassName);
            else if (!row.Bare && !row.Abstract)
                code.Line($"{row.Id} => new {StreamTypes.NameOf(type)}(),");
        }
        return code.Line("_ => null,")
            .Close(";")
            .Close()
            .Line()
            .Line("/// <summary>Classes that have a number and do not exist yet.</summary>")
            .Line($"internal static readonly string[] Open = {{ {string.Join(", ", open.Select(o => $"\"{o}\""))} }};")
            .Close()
            .ToString();
    }
}
