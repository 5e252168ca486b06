using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The form for founding a guild or editing the player's own.</summary>
public sealed class CreateGuildPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/Guild/Management/CreateGuildPopup";

    private static readonly ClanType[] Types = [ClanType.PublicClan, ClanType.PrivateClan, ClanType.ClosedClan];

    /// <summary>
    /// The last confirmed data, unless the server has created the guild. It is used as the initial content of the next form.
    /// </summary>
    private static GuildInfo? cachedGuildInfo;

    [Authored(Required = true)] private NComponent emblemImage;
    [Authored(Required = true)] private NComponent emblemEditButton;
    [Authored(Required = true)] private NTextField nameInputField;
    [Authored(Required = true)] private NTextField descriptionInputField;

    /// <summary>Shows how much of the allowed description has been written.</summary>
    [Authored(Required = true)] private NLabel descriptionLength;
    [Authored(Required = true)] private StringStepper minimumLevelStepper;
    [Authored(Required = true)] private NGroup locationBtn;
    [Authored(Required = true)] private StringStepper guildTypeStepper;
    [Authored(Required = true)] private NComponent btnGuildTypeInfo;
    [Authored(Required = true)] private NGroup saveButton;
    [Authored(Required = true)] private CreateGuildButtonGroup createGuildButtonGroup;

    private bool isInEditMode;
    private CountryInfo selectedCountry = CountryInfo.International;
    private GuildEmblem selectedEmblem = GuildEmblem.DefaultEmblem;

    public override bool CanBeClosed => true;

    private static int LowestLevel => GuildsModel.GuildSettings.LevelToUnlockGuilds;

    [ExecutableCommand(ClassPrefix = true)]
    public static CreateGuildPopup ShowInCreateMode() => Show(cachedGuildInfo ?? CreateEmptyGuildInfo(), false);

    [ExecutableCommand(ClassPrefix = true)]
    public static CreateGuildPopup ShowInEditMode() => Show(GuildsModel.Instance.MyGuild!.GetModifiableCopy(), true);

    /// <summary>Lets the next form begin empty, because the guild has been created.</summary>
    public static void ForgetConfirmed() => cachedGuildInfo = null;

    public static GuildInfo CreateEmptyGuildInfo() =>
        new() { MinimumLevelToJoin = LowestLevel, CountryCode = CountryInfo.International.Code2, Type = ClanType.PublicClan };

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(locationBtn, "UI_GUILD_CREATE_GUILD_LOCATION",
            () => LocationSelectionPopup.Show(selectedCountry, ChangeLocation, false));
        foreach (var button in new[] { emblemImage, emblemEditButton })
        {
            this.OnButton(
                button, "UI_GUILD_CREATE_GUILD_EDIT_EMBLEM", () => EmblemSelectionPopup.Show(selectedEmblem, ChangeEmblem));
        }
        SafeSubscribe(descriptionInputField, TextInputEvents.OnTextChanged, CountDescription);
        this.OnButton(btnGuildTypeInfo, "UI_GUILD_CREATE_GUILD_GUILD_TYPE_INFO", () => PointDownHint.Show(
            null, NLocalization.Get("CreateGuildPopup_ClanTypeInfoToast"),
            NComponentPositioningHelper.ToRootSpace(btnGuildTypeInfo, NComponentPosition.TopCenter),
            HintController.CloseStrategy.AnyClick, 0f, HorizontalAlignment.Right));
    }

    protected override void PopupShown()
    {
        base.PopupShown();
        EmblemSelectionPopup.DrawAhead(selectedEmblem);
    }

    protected override void OnConfirmClicked()
    {
        AudioSystem.PostEvent("UI_GUILD_CREATE_GUILD_RELEASE");
        base.OnConfirmClicked();
        if (!GuildValidation.NameValidator.ValidateWithToast(nameInputField.Text, "CreateGuildPopup_Name")
            || !GuildValidation.DescriptionValidator.ValidateWithToast(
                descriptionInputField.Text, "CreateGuildPopup_Description"))
        {
            return;
        }
        var guild = cachedGuildInfo = new GuildInfo
        {
            Name = nameInputField.Text!,
            Description = descriptionInputField.Text!,
            Emblem = selectedEmblem,
            MinimumLevelToJoin = LowestLevel + minimumLevelStepper.CurrentIndex,
            CountryCode = selectedCountry.Code2,
            Type = Types[guildTypeStepper.CurrentIndex],
        };
        if (isInEditMode)
        {
            GuildsModel.Instance.UpdateGuildInfo(guild);
            Close(forceClose: true);
        }
        else
        {
            GuildConfirmationPopup.ShowCreateGuildConfirmation(guild, CreateGuildFinished);
        }
    }

    protected override void OnClose()
    {
        base.OnClose();
        PointDownHint.Hide();
    }

    private static CreateGuildPopup Show(GuildInfo guild, bool isInEditMode)
    {
        cachedGuildInfo = null;
        var scope = new MenuScope().BackdropNoOverdraw()
            .TitleAndBackButton(NLocalization.Get(isInEditMode ? "create_guild_edit_title" : "create_guild_create_title"));
        if (!isInEditMode && ApplicationHeaderController.Instance is { } header)
        {
            header.ShowCurrencyGroupHolder();
            header.ShowCurrencies();
        }
        return scope.Open<CreateGuildPopup>(TemplatePath, popup => popup.Fill(guild, isInEditMode));
    }

    private void Fill(GuildInfo guild, bool edits)
    {
        isInEditMode = edits;
        nameInputField.MaximumNumberOfCharacters = GuildValidation.NameMaximumLength;
        nameInputField.Text = guild.Name;
        descriptionInputField.MaximumNumberOfCharacters = GuildValidation.DescriptionMaximumLength;
        descriptionInputField.Text = guild.Description;
        CountDescription();
        ChangeEmblem(guild.Emblem);
        ChangeLocation(CountryInfo.Of(guild) ?? CountryInfo.International);
        var levels = Game.Settings.LevelSettings!.MaxLevel - LowestLevel + 1;
        minimumLevelStepper.Data = [.. Enumerable.Range(LowestLevel, levels).Select(level => level.ToStringLookup())];
        minimumLevelStepper.CurrentIndex = guild.MinimumLevelToJoin - LowestLevel;
        guildTypeStepper.Data = [.. Types.Select(GuildTexts.Type)];
        guildTypeStepper.CurrentIndex = Math.Max(0, Array.IndexOf(Types, guild.Type));
        saveButton.VisibleEnabledAndIncludeInLayout = edits;
        createGuildButtonGroup.Populate(!edits, OnConfirmClicked, isConfirmation: false);
    }

    private void CountDescription() => descriptionLength.Label!.Text =
        GuildTexts.Share((descriptionInputField.Text ?? "").Length, GuildValidation.DescriptionMaximumLength);

    private void ChangeEmblem(GuildEmblem emblem) =>
        emblemImage.Texture!.mainTexture = (selectedEmblem = emblem).GetTexture(true);

    private void ChangeLocation(CountryInfo country) =>
        locationBtn.MainLabel!.Label!.Text = (selectedCountry = country).ShortName;

    private void CreateGuildFinished(bool created)
    {
        if (created)
            Close(forceClose: true);
    }
}
