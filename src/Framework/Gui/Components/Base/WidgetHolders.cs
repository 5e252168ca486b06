/*
 * Defines components that hold one kind of widget: text, sprite or texture. Each of these
 * overrides SetWidget to check the requested type with WidgetKind before the base class handles
 * it, and creates its first widget in CreateContent through the same method.
 */
namespace Gloamcraft.Framework;

/// <summary>A group with exactly one text widget.</summary>
public class NLabel : NGroup
{
    private static readonly NLogger Logger = new("NLabel");

    /// <summary>
    /// A type that isn't accepted gives null, and the base method isn't called, so callers have to
    /// expect null.
    /// </summary>
    public override WidgetType? SetWidget<WidgetType>()
        where WidgetType : class =>
        WidgetKind.Accepts<UILabel, WidgetType>(Logger, "Widget set to NLabel has to be UILabel.", this)
            ? base.SetWidget<WidgetType>()
            : null;

    protected override void CreateContent()
    {
        base.CreateContent();
        // UILabel passes the check in the override, so the call goes on to the base method.
        SetWidget<UILabel>()!.depth = 999;
        Resize(150f, 50f);
    }
}

/// <summary>A component with exactly one sprite widget.</summary>
public class NSprite : NComponent
{
    private static readonly NLogger Logger = new("NSprite");

    public override WidgetType? SetWidget<WidgetType>()
        where WidgetType : class =>
        WidgetKind.Accepts<UISprite, WidgetType>(Logger, "Widget set to NSprite has to be UISprite.", this)
            ? base.SetWidget<WidgetType>()
            : null;

    protected override void CreateContent()
    {
        base.CreateContent();
        SetWidget<UISprite>();
    }
}

/// <summary>A component with exactly one texture widget.</summary>
public class NTexture : NComponent
{
    private static readonly NLogger Logger = new("NTexture");

    public override WidgetType? SetWidget<WidgetType>()
        where WidgetType : class =>
        WidgetKind.Accepts<UITexture, WidgetType>(Logger, "Widget set to NTexture has to be UITexture.", this)
            ? base.SetWidget<WidgetType>()
            : null;

    protected override void CreateContent()
    {
        base.CreateContent();
        SetWidget<UITexture>();
    }
}

/// <summary>Marks an object of a template, so that code can find it.</summary>
public class NLabelText : NComponent
{
}

internal static class WidgetKind
{
    /// <summary>
    /// Compares only the type arguments, so no widget has to exist yet. Derived types are accepted:
    /// UITextureWithPattern passes where UITexture is required. A mismatch is logged with the
    /// component as context and answered with false.
    /// </summary>
    public static bool Accepts<Kind, WidgetType>(NLogger logger, string message, NComponent context)
    {
        if (typeof(WidgetType).IsAssignableTo(typeof(Kind)))
            return true;
        logger.FatalError(message, context);
        return false;
    }
}
