using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using static Gloamcraft.Client.Tests.Mentions;

namespace Gloamcraft.Client.Tests;

/// <summary>Checks that templates set the fields of components as the code expects.</summary>
public sealed class TemplateFieldsTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(start: ClientProgram.Start);

    public void Dispose() => host.Dispose();

    private static IEnumerable<Part> Parts =>
        from file in Platform.Content.Files.Where(file => file.Extension == ".xml").ToList()
        from component in Platform.Content.Load<SceneObject>(file.Path)?.GetComponentsInChildren<Component>(true) ?? []
        select new Part(file.Path, component);

    /// <summary>The loader itself only checks fields that are marked as required.</summary>
    [Fact]
    public void Non_nullable_fields_of_template_components_are_set()
    {
        var annotations = new NullabilityInfoContext();
        AssertAll(
            Parts.SelectMany(part => part.Fields, (part, field) => (part, field)),
            each => each.field.GetValue(each.part.Component) != null
                || annotations.Create(each.field).ReadState != NullabilityState.NotNull);
    }

    [Fact]
    public void Every_sprite_exists_in_the_atlas_that_its_template_names() => AssertAll(
        from part in Parts
        let sprite = part.Component as UISprite
        where sprite is { AtlasName.Length: > 0, SpriteName.Length: > 0 }
            && sprite.SpriteName != GuiSettings.Instance.DefaultSpriteName
        select (part, sprite, sprite.SpriteName),
        each => Has(each.sprite, each.SpriteName));

    /// <summary>
    /// The code does not show to which of the component's sprites a name belongs, so one of them has to have it.
    /// </summary>
    [Fact]
    public void Sprites_set_by_code_exist_in_an_atlas_of_the_component()
    {
        var written = InClient.Where(name => !name.IsPattern && name.Text.StartsWith("ui_"))
            .Where(name => Regex.IsMatch(name.Before, @"\.SpriteName =[^=]"))
            .ToLookup(name => name.Class, name => name.Text);
        AssertAll(
            from part in Parts
            where part.Sprites.Any()
            from name in part.Classes.SelectMany(type => written[type.Name]).Concat(part.SpriteNames)
            select (part, name),
            each => each.part.Sprites.Any(sprite => Has(sprite, each.name)));
    }

    private static bool Has(UISprite sprite, string name) =>
        AtlasSettings.Instance.GetAtlas(sprite.AtlasName)!.GetSprite(name)?.name == name;

    private sealed record Part(string Template, Component Component)
    {
        private const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        public IEnumerable<Type> Classes
        {
            get
            {
                for (var type = Component.GetType(); type != null; type = type.BaseType)
                    yield return type;
            }
        }

        public IEnumerable<FieldInfo> Fields =>
            Classes.SelectMany(type => type.GetFields(Own)).Where(each => each.IsDefined(typeof(AuthoredAttribute)));

        /// <summary>
        /// The sprites of the component's object, and of the components that it refers to directly or over one other.
        /// </summary>
        public IEnumerable<UISprite> Sprites => Bound.SelectMany(part => part.Bound)
            .Select(part => part.Component.GetComponent<UISprite>()).OfType<UISprite>()
            .Where(sprite => sprite.AtlasName?.Length > 0);

        /// <summary>
        /// The names of sprites in the component's fields, except the icons of tabs. The button of the screen that contains the
        /// tab draws these.
        /// </summary>
        public IEnumerable<string> SpriteNames => Fields.Where(each => Regex.IsMatch(each.Name, "(?<!^m|^icon)Sprite(Name)?$"))
            .Select(each => each.GetValue(Component)).OfType<string>().Where(name => name != "");

        private IEnumerable<Part> Bound => Fields.Select(each => each.GetValue(Component)).OfType<Component>()
            .Select(other => new Part(Template, other)).Append(this);

        public override string ToString() => $"{Template}: {Component.Name}, {Component.GetType().Name}";
    }
}
