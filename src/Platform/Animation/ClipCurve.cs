namespace Gloamcraft.Platform;

internal enum ClipTarget
{
    Position,
    Rotation,
    Scale,
    Active,
    Field,
}

/// <summary>Up to three curves and the value that they animate.</summary>
internal sealed class ClipCurve
{
    public string Path { get; private init; } = "";

    /// <summary>Whether the path is only a name, which is searched in the whole tree.</summary>
    public bool IsBone { get; private init; }

    /// <summary>
    /// Whether the result is relative to the rest pose. Positions and rotations are added to it, and scales are multiplied.
    /// </summary>
    public bool IsRelative { get; private init; }

    public ClipTarget Target { get; private init; }

    /// <summary>The class and field of a component, such as "UISprite" and "mColor.a".</summary>
    public string Component { get; private init; } = "";

    public string Field { get; private init; } = "";

    public AnimationCurve? X { get; private init; }
    public AnimationCurve? Y { get; private init; }
    public AnimationCurve? Z { get; private init; }

    /// <summary>Identifies the animated value. It is equal for curves that animate the same value.</summary>
    public (string Path, ClipTarget Target, string Component, string Field) Aim => (Path, Target, Component, Field);

    /// <summary>Axes without a curve keep their value in the rest pose.</summary>
    public Vector3 Evaluate(float time, Vector3 rest) => new(Axis(X, time, rest.x), Axis(Y, time, rest.y), Axis(Z, time, rest.z));

    /// <summary>
    /// Reads curves from an element. The elements position, rotation and scale have the attributes x, y and z, and active has
    /// "value". In the element of a component, every other attribute is a field. The object is specified by "path" or by "bone".
    /// </summary>
    public static IEnumerable<ClipCurve> Read(ContentElement element, bool relative)
    {
        var path = element["path"] ?? "";
        if (element["component"] is { } component)
        {
            foreach (var (name, _) in element.Attributes)
            {
                if (name is not ("path" or "component"))
                {
                    yield return new ClipCurve
                    {
                        Path = path,
                        Target = ClipTarget.Field,
                        Component = component,
                        Field = name,
                        X = Curve(element, name),
                    };
                }
            }
        }
        else if (element["active"] != null)
        {
            yield return new ClipCurve { Path = path, Target = ClipTarget.Active, X = Curve(element, "active") };
        }
        else if (Enum.TryParse<ClipTarget>(element["moves"], ignoreCase: true, out var target) && target <= ClipTarget.Scale)
        {
            var all = target == ClipTarget.Scale ? Curve(element, "all") : null;
            yield return new ClipCurve
            {
                Path = element["bone"] ?? path,
                IsBone = element["bone"] != null,
                IsRelative = relative,
                Target = target,
                X = Curve(element, "x") ?? all,
                Y = Curve(element, "y") ?? all,
                Z = Curve(element, "z") ?? all,
            };
        }
        else
        {
            element.Report("A curve needs 'moves' (position, rotation or scale), 'active' or 'component'.");
        }
    }

    private float Axis(AnimationCurve? curve, float time, float rest) =>
        curve?.Evaluate(time) is not { } value ? rest
        : !IsRelative ? value
        : Target == ClipTarget.Scale ? rest * value : rest + value;

    private static AnimationCurve? Curve(ContentElement element, string attribute) =>
        element[attribute] == null ? null : element.Get<AnimationCurve>(attribute);
}
